namespace MORV.Shared;

/// <summary>The creator of a hero who is hired for the present game mode.</summary>
public sealed class MercenaryCreator : ItemCreator
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] public int m_combatantTID;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MercenaryCreator));

    public override uint ID => (uint)m_combatantTID;

    public CombatantTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<CombatantTemplate>(m_combatantTID);

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(GetTemplate(session.Loader), quantity);

    /// <summary>As strong as the board that it comes from says. Those beyond the limit aren't hired.</summary>
    public override void Grant(GrantContext work, int amount)
    {
        var session = work.Session;
        if (session.CurrentGameModeTID == 0)
        {
            sm_log.Error($"{work.Source} grants \"{ProductID}\" outside a game mode");
            return;
        }

        var difficulty = MercenarySettings.GetDifficulty(session.Loader.LoadAsset<BoardTemplate>(work.SourceTID), session);
        var mercenary = session.MercenarySettings.CreateMercenary(
            GetTemplate(session.Loader)!, difficulty, session.CurrentGameModeTID, session);
        while (amount > 0 && work.Changes.AddMercenary(mercenary, work.Source) == PlayerDataResponseStatus.None)
            amount--;
    }
}
