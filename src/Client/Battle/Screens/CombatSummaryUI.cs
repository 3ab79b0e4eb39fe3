using static MORV.Shared.TournamentCombatRecord;

namespace MORV.Client;

/// <summary>How a battle ended, what each hero did in it, what the service has granted for it, and the ways on.</summary>
public partial class CombatSummaryUI : Component
{
    private readonly List<SceneObject> m_winAnchor = [], m_loseAnchor = [];

    /// <summary>The head of a fight that can't be won, or whose damage was enough without a victory.</summary>
    private readonly List<SceneObject> m_struckAnchor = [];

    /// <summary>Not in a tournament.</summary>
    private readonly Label? m_defeatText;

    /// <summary>Where there was no battle, no table lies behind the screen.</summary>
    private readonly SceneObject? m_backdrop;

    /// <summary>There the team lies that has given up.</summary>
    private readonly List<Image> m_givenUp = [];

    private readonly Label m_verdict = null!;

    /// <summary>Not in a tournament, whose screen shows both sides.</summary>
    private readonly Label? m_rewardsTitle;

    private readonly FightStats m_stats = null!;
    private readonly SceneObject m_rewardsAnchor = null!;
    private readonly DisplayInfoListVisual m_rewards = null!;
    private readonly Label m_continueText = null!;

    private CombatInstance? m_combat;
    private EncounterOwner? m_encounterOwner;

    /// <summary>What its game mode knows of itself. Null without an owner.</summary>
    private IEncounterOwnerOnScreen? m_mode;

    private Action? m_onActionContinue;
    private IReadOnlyList<DisplayInfo> m_rewardInfos = [];
    private IReadOnlyList<TalentModification> m_talentModifications = [];

    /// <summary>Where a hero can be helped: the one of whom the verdict speaks, else somebody who can be raised. Null: nobody can.</summary>
    private HeroPage? m_advisedPage;

    /// <summary>Nothing is left that the player hasn't seen.</summary>
    private bool m_rewardsShown;

    /// <summary>A rewards screen lies over this one, or it is being left.</summary>
    private bool m_busy;

    /// <param name="combat">Null for a battle that wasn't fought here.</param>
    /// <param name="nextLevel">Where the player can go straight on to.</param>
    /// <param name="validationPassed">The service has fought the battle again, and it went as reported.</param>
    /// <param name="onContinue">Runs once, when the player goes on; at once if the screen can't be opened, so that no battle hangs.</param>
    public static CombatSummaryUI? OpenUI(
        IReadOnlyList<DisplayInfo> rewards, IReadOnlyList<TalentModification>? talentModifications, CombatInstance? combat,
        EncounterOwner? encounterOwner, CombatPhaseInitInfo? nextLevel, bool isWin, bool validationPassed, Action? onContinue)
    {
        var summary = Open(encounterOwner, rewards, talentModifications, onContinue);
        summary?.Initialize(combat, nextLevel, isWin);
        if (summary is not null && !validationPassed)
            summary.TellOfOtherResult(isWin);
        return summary;
    }

    /// <summary>For a battle that wasn't fought: what it has cost or brought, and those who would have fought it.</summary>
    public static CombatSummaryUI? OpenUIWithoutCombat(
        CombatTeam playerTeam, IReadOnlyList<DisplayInfo> rewards, IReadOnlyList<TalentModification>? talentModifications,
        EncounterOwner? encounterOwner, bool isWin, Action? onContinue = null)
    {
        var summary = Open(encounterOwner, rewards, talentModifications, onContinue);
        summary?.Initialize(null, null, isWin);
        summary?.ShowGivenUp(playerTeam);
        summary?.ShowStats([.. playerTeam.Combatants.Select(hero => CombatantInstance.CreateUICombatant(Session, hero))], []);
        return summary;
    }

    /// <param name="skipSecondScreen">The player is on the way elsewhere: no rewards are shown any more.</param>
    public void OnCloseUI(bool skipSecondScreen)
    {
        if (skipSecondScreen)
            Finish();
        else
            Leave(Finish);
    }

    protected virtual void Initialize(CombatInstance? combat, CombatPhaseInitInfo? nextLevel, bool isWin)
    {
        m_combat = combat;
        m_backdrop?.IsActive = combat is null;
        if (combat is null)
            ResourcesUI.PushResourcesState(this, new());
        var verdict = m_mode?.GetVerdict(combat, isWin);
        if (verdict is not null)
            m_verdict.SetText(verdict.Text, verdict.Words);
        else
            TellVerdict(isWin);
        Announce(verdict?.Heading ?? (isWin ? BattleHeading.Victory : BattleHeading.Defeat));
        ShowNextSteps(nextLevel, isWin, needsAdvice: !isWin && verdict is not { IsGoalReached: true });
        ShowStats(combat?.GetAllCombatantsForSummary(CombatTeamID.Player) ?? [], combat?.GetAllCombatantsForSummary(CombatTeamID.Enemy) ?? []);
    }

    /// <summary>In large letters, and with a sound.</summary>
    private void Announce(BattleHeading heading)
    {
        var isDefeat = heading is BattleHeading.Defeat or BattleHeading.NotYetWon;
        m_winAnchor.ForEach(part => part.IsActive = heading == BattleHeading.Victory);
        m_struckAnchor.ForEach(part => part.IsActive = heading == BattleHeading.WellStruck);
        m_loseAnchor.ForEach(part => part.IsActive = isDefeat);
        m_defeatText?.SetText(heading == BattleHeading.NotYetWon ? "BATTLE_NOT_YET_WON" : "BATTLE_DEFEAT");
        AudioManager.PlaySound(isDefeat ? "defeat" : "victory", onClipFinished: (_, _) => ResumeMusic());
    }

    /// <summary>That of the place to which the player goes back, where it plays on.</summary>
    private void ResumeMusic()
    {
        if (IsLive)
            AudioManager.StartMusic(m_mode?.GetReturnPhase() is BoardGamePhase ? "board" : "hub");
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        m_combat = null;
        m_encounterOwner = null;
        m_mode = null;
        m_nextLevel = null;
        m_advisedPage = null;
        m_onActionContinue = null;
        m_rewardInfos = [];
        m_talentModifications = [];
        m_busy = false;
    }

    private static CombatSummaryUI? Open(
        EncounterOwner? owner, IReadOnlyList<DisplayInfo> rewards, IReadOnlyList<TalentModification>? talents, Action? onContinue)
    {
        var mode = OnScreen.Of<IEncounterOwnerOnScreen>(owner);
        var summary = UIManager.OpenTracked<CombatSummaryUI>(
            mode?.GetCombatSummaryUITID() is { } own and not tid.NULL ? own : MORVUISettings.Instance.m_combatSummaryUITID);
        if (summary is null)
        {
            onContinue?.Invoke();
            return null;
        }

        summary.m_encounterOwner = owner;
        summary.m_mode = mode;
        summary.m_onActionContinue = onContinue;
        summary.m_busy = false;
        (summary.m_rewardInfos, summary.m_talentModifications) = (rewards, talents ?? []);
        summary.m_rewards.Initialize(rewards, nameof(CombatSummaryUI));
        summary.m_rewardsTitle?.SetText(summary.IsPaid ? "BATTLE_REWARDS" : "BATTLE_LOSSES");

        // What comes out of a chest next is seen and collected there. Where heroes have learned, it holds only that.
        summary.m_rewardsShown = rewards.Count == 0 || !summary.DeservesRewardsScreen();
        summary.m_rewardsAnchor.IsActive = rewards.Count > 0 && (summary.m_rewardsShown || summary.m_talentModifications.Count > 0);
        return summary;
    }

    /// <summary>Trophies and points can also be lost.</summary>
    private bool IsPaid =>
        m_rewardInfos.Any(static reward => reward is not MORVDisplayInfo { MaxAmount: < 0, OriginalObject: PvPDescriptorTemplate });

    private void ShowGivenUp(CombatTeam team)
    {
        foreach (var (index, image) in m_givenUp.Index())
        {
            var hero = Session.Loader.LoadAsset<CombatantTemplate>(team.Combatants.ElementAtOrDefault(index)?.m_combatantTID ?? tid.NULL);
            image.Owner.IsActive = hero is not null;
            image.ApplySprite(hero?.PictureTID("figure") ?? tid.NULL);
        }
    }

    /// <summary>
    /// Gold and its like only lie here. Pieces, heroes and what these have learned come out of a chest, as does what a video can add to.
    /// </summary>
    private bool DeservesRewardsScreen() => m_talentModifications.Count > 0
        || m_rewardInfos.OfType<MORVDisplayInfo>().Any(static reward => reward.Rarity() is not null)
        || (m_encounterOwner is DungeonEncounterOwner dungeon && RewardsUI.OffersFurtherShare(dungeon));

    /// <summary>As in most game modes: who may try again is advised.</summary>
    private void TellVerdict(bool isWin)
    {
        const string DEFEAT = "BATTLE_VERDICT_DEFEAT";
        if (isWin || m_combat is null)
        {
            m_verdict.SetText(isWin ? PraiseVictory() : DEFEAT);
            return;
        }
        var advice = new DefeatAdvice(m_combat);
        m_advisedPage = advice.Tell(m_verdict, DEFEAT) ?? advice.FindUpgradableHero();
    }

    private string PraiseVictory() =>
        m_combat is null ? "BATTLE_VERDICT_UNHURT"
        : !CombatHelpers.IsTeamAlive(m_combat, CombatTeamID.Player) ? "BATTLE_VERDICT_VICTORY_FALLEN"
        : m_combat.GetResult() != EncounterResultType.PerfectVictory ? "BATTLE_VERDICT_VICTORY"
        : m_combat.AllCombatants.Exists(one => one.OriginalTeam == CombatTeamID.Player && one.HealthPercentage < 1) ? "BATTLE_VERDICT_PERFECT"
        : "BATTLE_VERDICT_UNHURT";

    private void ShowStats(IReadOnlyList<CombatantInstance?> players, IReadOnlyList<CombatantInstance?> enemies)
    {
        var score = m_combat is null ? -1 : m_encounterOwner?.GetTotalDamageToMarkedCombatant(m_combat) ?? -1;
        m_stats.Owner.IsActive = players.Count > 0;
        m_stats.Initialize(Record(players), Record(enemies), score, score >= 0 && m_encounterOwner!.IsHighScore(Session, score));
        if (players.Count == 0)
            ShowButtons();

        static List<CombatantData?> Record(IReadOnlyList<CombatantInstance?> side) =>
            [.. side.Select(static fighter => fighter is null ? null : new CombatantData(fighter))];
    }

    /// <summary>The player must be told if the result isn't the one that was seen.</summary>
    private void TellOfOtherResult(bool isWin)
    {
        if (Session.CMAControlledFeatures.RejectValidationFailures || (m_combat is not null && isWin != m_combat.GetResult().IsVictory()))
            MessageBox.OK(Session.LocSettings.m_combatValidationFailedText);
    }

    /// <summary>Goes on when the player has seen all rewards.</summary>
    private void Leave(Action goOn)
    {
        if (m_busy)
            return;
        if (m_rewardsShown)
        {
            goOn();
            return;
        }
        (m_rewardsShown, m_busy) = (true, true);
        if (!ShowRewardsScreen(OnSeen))
            OnSeen();

        void OnSeen()
        {
            m_busy = false;
            goOn();
        }
    }

    /// <returns>False: it has nothing to show.</returns>
    private bool ShowRewardsScreen(Action onClose) => m_talentModifications.Count > 0
        ? DungeonHelpers.DisplayTalentRewards(
            m_combat?.InitInfo.PlayerTeam?.CombatantIDs ?? [], m_rewardInfos, m_talentModifications, onClose, onClose)
        : RewardsUI.OpenUI(m_rewardInfos, RewardsUI.Type.Victory, onClose, m_encounterOwner as DungeonEncounterOwner) is not null;

    /// <summary>After a battle it stays until the loading screen has covered it.</summary>
    private void Finish()
    {
        (m_busy, var goOn) = (true, m_onActionContinue);
        m_onActionContinue = null;
        if (m_combat is null)
            UIManager.CloseUI(this);
        goOn?.Invoke();
    }
}
