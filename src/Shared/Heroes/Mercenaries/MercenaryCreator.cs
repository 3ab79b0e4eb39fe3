namespace MORV.Shared;

/// <summary>Grants a hero who is hired for the current game mode.</summary>
public sealed class MercenaryCreator : ItemCreator
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] public int m_combatantTID;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MercenaryCreator));

    public override uint ID => (uint)m_combatantTID;

    public CombatantTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<CombatantTemplate>(m_combatantTID);

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(GetTemplate(session.Loader), quantity);

    /// <summary>The mercenary's strength depends on the board. Mercenaries beyond the limit aren't granted.</summary>
    public override void Grant(GrantContext context, int amount)
    {
        var session = context.Session;
        if (session.CurrentGameModeTID == 0)
        {
            sm_log.Error($"{context.Source} grants \"{ProductID}\" outside a game mode");
            return;
        }

        var difficulty = session.Loader.LoadAsset<BoardTemplate>(context.SourceTID)?.MercenaryDifficultyIndex ?? 0;
        var mercenary = session.MercenarySettings.CreateMercenary(
            GetTemplate(session.Loader)!, difficulty, session.CurrentGameModeTID, session);
        while (amount > 0 && context.Changes.AddMercenary(mercenary, context.Source) == PlayerDataResponseStatus.None)
            amount--;
    }
}
