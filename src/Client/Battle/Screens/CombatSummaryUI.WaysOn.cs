namespace MORV.Client;

// The buttons of the summary. They continue, start another fight in the same dungeon, open the leaderboard, or lead to where heroes get stronger.
public partial class CombatSummaryUI
{
    private const string SHOW_BUTTONS_TRIGGER_NAME = "tShowButtons";

    // These don't exist in tournaments.
    [FromLayout] private readonly SceneObject? m_nextLevelButton, m_replayButton, m_leaderboardButton;
    [FromLayout] private readonly SceneObject? m_tipsAnchor, m_summonTip, m_cellarsTip, m_bigTableTip;

    /// <summary>Says what a defeat on a board has cost, and whether the fight will come again.</summary>
    [FromLayout] private readonly Label? m_afterDefeat;

    /// <summary>General advice. Only shown if there are no rewards or tips that need the room.</summary>
    [FromLayout] private readonly SceneObject? m_adviceAnchor;

    private CombatPhaseInitInfo? m_nextLevel;

    /// <summary>Creates a battle in the same dungeon with the same team, the given number of levels higher.</summary>
    /// <returns>Null if it wasn't a dungeon, there is no such level, or the level is locked.</returns>
    public static CombatPhaseInitInfo? CreateDungeonInitInfo(CombatPhaseInitInfo? initInfo, int offset)
    {
        var index = (initInfo?.DungeonDifficultyIndex ?? 0) + offset;
        if (initInfo?.Dungeon is not { } dungeon || dungeon.GetDifficultyLevel(index, Session.Loader) is not { } level
            || !Session.IsDungeonDifficultyLevelUnlocked(dungeon, index))
            return null;
        var next = CombatPhaseInitInfo.CreateDungeonInitInfo(
            Session, dungeon, index, level, initInfo.PlayerTeam?.CombatantIDs, dungeon.CreateEncounterOwner(Session, index));
        next.RecommendedHeroesTID = initInfo.RecommendedHeroesTID;
        next.AllowedHeroDescriptorTIDs = dungeon.AllowedHeroDescriptorTIDs;
        return next;
    }

    [FromLayout]
    public void OnNextLevelClicked() => EnterAgain(m_nextLevel);

    [FromLayout]
    public void OnReplayClicked() => EnterAgain(CreateDungeonInitInfo(m_combat?.InitInfo, 0));

    [FromLayout]
    public void OnLeaderboardClicked() => m_mode?.OpenLeaderboard();

    /// <param name="destination">The value of a <see cref="BoardDestination"/>.</param>
    [FromLayout]
    public void OnTipClicked(int destination)
    {
        if (m_encounterOwner is BoardEncounterOwner owner)
            owner.ReturnDestination = (BoardDestination)destination;
        OnCloseUI(skipSecondScreen: false);
    }

    protected override void OnCreated() => m_stats.OnShown = ShowButtons;

    /// <summary>Shows the buttons, after everything else was shown.</summary>
    private void ShowButtons() => Owner.Get<Animator>()?.SetTrigger(SHOW_BUTTONS_TRIGGER_NAME);

    private void ShowNextSteps(CombatPhaseInitInfo? nextLevel, bool isWin, bool needsAdvice)
    {
        m_continueText.SetText(IsPaid || isWin ? "BATTLE_CONTINUE" : GetReturnButtonText());
        m_nextLevel = isWin ? nextLevel : null;
        m_nextLevelButton?.IsActive = m_nextLevel is not null;
        m_replayButton?.IsActive = CreateDungeonInitInfo(m_combat?.InitInfo, 0) is not null;
        m_leaderboardButton?.IsActive = m_encounterOwner is { HasLeaderboard: true };

        var dungeons = Session.DungeonSettings;
        m_summonTip?.IsActive = LobbyPhase.HomePhaseUnlocked();
        m_cellarsTip?.IsActive = DungeonTypeData.IsDungeonTypeUnlocked(Session, dungeons.RotatingDungeonUnlockRequirementListTID);
        m_bigTableTip?.IsActive = DungeonTypeData.IsDungeonTypeUnlocked(Session, dungeons.BossBattleUnlockRequirementListTID);

        var board = m_encounterOwner as BoardEncounterOwner;
        var isOnWay = !isWin && board?.CanShowDefeatTips(Session) == true;
        m_tipsAnchor?.IsActive = isOnWay;
        m_adviceAnchor?.IsActive = needsAdvice && !isOnWay && m_combat is not null && m_rewardInfos.Count == 0;
        m_afterDefeat?.Owner.IsActive = isOnWay;
        m_afterDefeat?.SetText(Session.GetBoardState(board?.BoardTID ?? tid.NULL) is { PlayerStandingOnActiveBlockadeTile: true }
            ? "BATTLE_LOST_AT_GATE"
            : "BATTLE_LOST_ON_WAY");
    }

    /// <summary>Returns the label of the button that leads back. Without a battle, the summary is on top of the hub.</summary>
    private LocalizationText GetReturnButtonText() => (m_combat is null ? null : m_mode?.ReturnButtonText) ?? "BATTLE_BACK";

    [FromLayout]
    private void OnContinueClicked() => OnCloseUI(skipSecondScreen: false);

    /// <summary>Fights again. The team selection opens on top of the summary, so that a player who closes it returns here.</summary>
    private void EnterAgain(CombatPhaseInitInfo? next)
    {
        if (next?.Dungeon is not { } dungeon)
            return;
        if (dungeon.GetTriesToEnter(Session) > 0)
            Leave(() => next.TryOpenCharacterSelectUI());
        else
            dungeon.OfferAttempt(resume: null);
    }
}
