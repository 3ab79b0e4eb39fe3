using static MORV.Shared.TournamentCombatRecord;

namespace MORV.Client;

/// <summary>The summary of a battle: the result, what each hero did, the rewards, and buttons for what comes next.</summary>
public partial class CombatSummaryUI : Component
{
    [FromLayout] private readonly List<SceneObject> m_winAnchor = [], m_loseAnchor = [];

    /// <summary>The background if there was no battle. After a battle, the table is behind the screen.</summary>
    [FromLayout] private readonly SceneObject? m_backdrop;

    /// <summary>The pictures of a team that has given up.</summary>
    [FromLayout] private readonly List<Image> m_givenUp = [];

    [FromLayout] private readonly Label m_verdict = null!;

    /// <summary>Doesn't exist in tournaments, whose screen shows both teams.</summary>
    [FromLayout] private readonly Label? m_rewardsTitle;

    [FromLayout] private readonly FightStats m_stats = null!;
    [FromLayout] private readonly SceneObject m_rewardsAnchor = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;
    [FromLayout] private readonly Label m_continueText = null!;

    private CombatInstance? m_combat;
    private EncounterOwner? m_encounterOwner;

    /// <summary>The screen half of the encounter owner. Null if there is no owner.</summary>
    private IEncounterOwnerOnScreen? m_mode;

    private Action? m_onActionContinue;
    private IReadOnlyList<DisplayInfo> m_rewardInfos = [];
    private IReadOnlyList<TalentModification> m_talentModifications = [];

    /// <summary>Determines the title of the rewards screen. Lost fights have rewards, too, which mustn't be called won.</summary>
    private RewardsUI.Type m_rewardsType;

    /// <summary>Whether the player has already seen all rewards.</summary>
    private bool m_rewardsShown;

    /// <summary>Whether a rewards screen is open on top of this one, or this screen is being closed.</summary>
    private bool m_busy;

    /// <param name="combat">Null if the battle wasn't fought here.</param>
    /// <param name="nextLevel">A battle to which the player can go directly.</param>
    /// <param name="validationPassed">Whether the service has replayed the battle with the reported result.</param>
    /// <param name="onContinue">Called once, when the player continues. If the screen can't be opened, it's called at once.</param>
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

    /// <summary>Opens the summary for a battle that wasn't fought. It shows the costs or rewards, and the team that would have fought.</summary>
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

    /// <param name="skipSecondScreen">Whether to skip the rewards screen, because the player is going elsewhere.</param>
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

        // A player who leaves after beating the main enemy hasn't lost.
        Announce(isWin || verdict is { IsGoalReached: true } && combat is not null && m_mode!.HasWon(combat));
        ShowNextSteps(nextLevel, isWin, needsAdvice: !isWin && verdict is not { IsGoalReached: true });
        ShowStats(combat?.GetAllCombatantsForSummary(CombatTeamID.Player) ?? [], combat?.GetAllCombatantsForSummary(CombatTeamID.Enemy) ?? []);
    }

    /// <summary>Shows the result in large letters, and plays its sound.</summary>
    private void Announce(bool isWin)
    {
        m_rewardsType = isWin ? RewardsUI.Type.Victory : RewardsUI.Type.Treasure;
        m_winAnchor.ForEach(part => part.IsActive = isWin);
        m_loseAnchor.ForEach(part => part.IsActive = !isWin);
        AudioManager.PlaySound(isWin ? "victory" : "defeat", onClipFinished: (_, _) => ResumeMusic());
    }

    /// <summary>Starts the music of the place to which the player returns.</summary>
    private void ResumeMusic()
    {
        if (IsLive)
            AudioManager.StartMusic(m_mode?.GetReturnPhase() is BoardGamePhase phase ? BoardAppearanceVisual.MusicOf(phase.BoardTID) : "hub");
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        m_combat = null;
        m_encounterOwner = null;
        m_mode = null;
        m_nextLevel = null;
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
            mode?.GetCombatSummaryUITID() is { } own and not tid.NULL ? own : MORVUISettings.Instance.CombatSummaryUITID);
        if (summary is null)
        {
            onContinue?.Invoke();
            return null;
        }

        summary.m_encounterOwner = owner;
        summary.m_mode = mode;
        summary.m_onActionContinue = onContinue;
        summary.m_busy = false;
        summary.m_rewardInfos = rewards;
        summary.m_talentModifications = talents ?? [];
        summary.m_rewardsTitle?.SetText(summary.IsPaid ? "BATTLE_REWARDS" : "BATTLE_LOSSES");

        // Rewards are shown in a chest afterwards, but losses only here. If heroes have gained talent points, the next page only contains
        // those, and everything else is listed here.
        summary.m_rewardsShown = !summary.IsPaid;
        List<DisplayInfo> listed = [.. rewards.Where(reward => reward is not MORVDisplayInfo { OriginalObject: TalentPointTierDescriptor })];
        summary.m_rewards.Initialize(listed, nameof(CombatSummaryUI));
        summary.m_rewardsAnchor.IsActive = listed.Count > 0 && (summary.m_rewardsShown || summary.m_talentModifications.Count > 0);
        return summary;
    }

    /// <summary>Whether the player receives anything. Trophies and points can also be lost.</summary>
    private bool IsPaid =>
        m_rewardInfos.Any(static reward => reward is not MORVDisplayInfo { MaxAmount: < 0, OriginalObject: PvPDescriptorTemplate });

    private void ShowGivenUp(CombatTeam team)
    {
        foreach (var (index, image) in m_givenUp.Index())
        {
            var hero = Session.Loader.LoadAsset<CombatantTemplate>(team.Combatants.ElementAtOrDefault(index)?.CombatantTID ?? tid.NULL);
            image.Owner.IsActive = hero is not null;
            image.ApplySprite(hero?.PictureTID("figure") ?? tid.NULL);
        }
    }

    /// <summary>Shows the usual verdict. After a defeat, it gives the player advice for the next attempt.</summary>
    private void TellVerdict(bool isWin)
    {
        const string DEFEAT = "BATTLE_VERDICT_DEFEAT";
        if (isWin || m_combat is null)
        {
            m_verdict.SetText(isWin ? PraiseVictory() : DEFEAT);
            return;
        }
        new DefeatAdvice(m_combat).Tell(m_verdict, DEFEAT);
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
        m_stats.Initialize(
            Record(players), Record(enemies), score, score >= 0 && m_encounterOwner!.IsHighScore(Session, score),
            isPractice: m_combat is { InitInfo.IsPractice: true });
        if (players.Count == 0)
            ShowButtons();

        static List<CombatantData?> Record(IReadOnlyList<CombatantInstance?> side) =>
            [.. side.Select(static fighter => fighter is null ? null : new CombatantData(fighter))];
    }

    /// <summary>Tells the player if the service's result differs from what they have seen.</summary>
    private void TellOfOtherResult(bool isWin)
    {
        if (Session.CMAControlledFeatures.RejectValidationFailures || (m_combat is not null && isWin != m_combat.GetResult().IsVictory()))
            MessageBox.OK(Session.LocSettings.CombatValidationFailedText);
    }

    /// <summary>Continues after the player has seen all rewards.</summary>
    private void Leave(Action goOn)
    {
        if (m_busy)
            return;
        if (m_rewardsShown)
        {
            goOn();
            return;
        }
        m_rewardsShown = true;
        m_busy = true;
        if (!ShowRewardsScreen(OnSeen))
            OnSeen();

        void OnSeen()
        {
            m_busy = false;
            goOn();
        }
    }

    /// <returns>False if there is nothing to show.</returns>
    private bool ShowRewardsScreen(Action onClose) => m_talentModifications.Count > 0
        ? DungeonHelpers.DisplayTalentRewards(
            m_combat?.InitInfo.PlayerTeam?.CombatantIDs ?? [], m_rewardInfos, m_talentModifications, onClose, onClose)
        : RewardsUI.OpenUI(m_rewardInfos, m_rewardsType, onClose, m_encounterOwner as DungeonEncounterOwner) is not null;

    /// <summary>Continues with what comes next. After a battle, the screen stays until it's covered by the loading screen.</summary>
    private void Finish()
    {
        m_busy = true;
        var goOn = m_onActionContinue;
        m_onActionContinue = null;
        if (m_combat is null)
            UIManager.CloseUI(this);
        goOn?.Invoke();
    }
}
