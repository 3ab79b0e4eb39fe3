namespace MORV.Client;

/// <summary>Opens the list of dungeons of one kind: "OpenDungeonUI?TARGET=RotatingDungeon".</summary>
public sealed class OpenDungeonUIController : DeeplinkController
{
    public const string LINK_NAME = "OpenDungeonUI", TARGET_PARAM_NAME = "TARGET";
    public const string HERO_ARENA = "HEROARENA", ROTATING_DUNGEON = "ROTATINGDUNGEON", BOSS_BATTLE = "BOSSBATTLE";

    public LocalizationText m_bossBattleLockedMessage = "CLOSED_BIG_TABLE";
    public LocalizationText m_heroArenaLockedMessage = "CLOSED_RING";
    public LocalizationText m_rotatingDungeonLockedMessage = "CLOSED_CELLARS";

    public override string LinkName => LINK_NAME;

    public override void HandleLink(string? linkParams)
    {
        var settings = Session.DungeonSettings;
        switch (ProcessParamString(linkParams).GetValueOrDefault(TARGET_PARAM_NAME)?.ToUpperInvariant())
        {
            case BOSS_BATTLE:
                GoTo(HomePhase.Destination.BossBattle, settings.BossBattleUnlockRequirementListTID, m_bossBattleLockedMessage);
                break;
            case HERO_ARENA:
                GoTo(HomePhase.Destination.HeroArena, settings.HeroArenaUnlockRequirementListTID, m_heroArenaLockedMessage);
                break;
            case ROTATING_DUNGEON:
                GoTo(HomePhase.Destination.RotatingDungeon, settings.RotatingDungeonUnlockRequirementListTID, m_rotatingDungeonLockedMessage);
                break;
        }
    }

    private static void GoTo(HomePhase.Destination destination, int requirementsTID, LocalizationText lockedMessage)
    {
        if (!DungeonTypeData.IsDungeonTypeUnlocked(Session, requirementsTID))
        {
            MessageBox.OK(lockedMessage);
            return;
        }
        UIManager.CloseUI(UIManager.Instance.GetUI<NewsArticleUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<NewsListUI>());
        HomePhase.GoToDestination(destination);
    }
}
