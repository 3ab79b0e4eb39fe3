namespace MORV.Client;

/// <summary>How a battle ended, what each hero did in it, what the service has granted for it, and the ways on.</summary>
public sealed partial class CombatSummaryUI : Component
{
    private readonly List<SceneObject> m_winAnchor = [], m_loseAnchor = [];

    /// <summary>Where there was no battle, no table lies behind the screen, and there is nothing to learn from.</summary>
    private readonly SceneObject? m_backdrop, m_adviceAnchor;

    private readonly Label m_continueText = null!;
    private readonly SceneObject m_rewardsAnchor = null!;
    private readonly DisplayInfoListVisual m_rewards = null!;

    // Not in a tournament, whose screen shows both sides.
    private readonly Label? m_verdict, m_totalText;
    private readonly SceneObject? m_highScoreAnchor, m_tipsAnchor;
    private readonly EntryListElement? m_entryAnchor;
    private readonly int m_teamEntryTID;

    /// <summary>Only in a tournament.</summary>
    private readonly TournamentFightStats? m_stats;

    private readonly float m_secondsBeforeBars = 0.7f, m_secondsBetweenCombatants = 0.12f;

    private Action? m_onContinue;
    private BoardEncounterOwner? m_boardOwner;

    /// <summary>Of the battle that is over.</summary>
    private CombatPhaseInitInfo? m_initInfo;
    private IReadOnlyList<DisplayInfo> m_unseenRewards = [];

    /// <param name="onContinue">Runs once, when the player goes on; at once if the screen can't be opened, so that no battle hangs.</param>
    public static CombatSummaryUI? OpenUI(EncounterOutcome outcome, CombatInstance battle, Action onContinue)
    {
        var settings = MORVUISettings.Instance;
        var summary = UIManager.OpenTracked<CombatSummaryUI>(
            battle.InitInfo.Owner is TournamentEncounterOwner ? settings.m_pvpTournamentsCombatSummaryUITID : settings.m_combatSummaryUITID);
        if (summary is null)
            onContinue();
        summary?.Initialize(outcome, battle, onContinue);
        return summary;
    }

    /// <summary>For a battle that wasn't fought: what it has cost or brought, and those who would have fought it.</summary>
    public static CombatSummaryUI? OpenUIWithoutCombat(
        CombatTeam playerTeam, IReadOnlyList<DisplayInfo> rewards, EncounterOwner? owner, bool isWin, Action? onContinue = null)
    {
        var summary = UIManager.OpenTracked<CombatSummaryUI>(MORVUISettings.Instance.m_combatSummaryUITID);
        if (summary is null)
        {
            onContinue?.Invoke();
            return null;
        }
        summary.Show(isWin, isWin ? "BATTLE_VERDICT_VICTORY" : "BATTLE_VERDICT_DEFEAT", rewards, () =>
        {
            UIManager.CloseUI(summary);
            onContinue?.Invoke();
        });
        summary.m_backdrop?.IsActive = true;
        summary.m_adviceAnchor?.IsActive = false;
        ResourcesUI.PushResourcesState(summary, new());
        summary.ShowTips(!isWin, owner as BoardEncounterOwner);
        summary.ShowHeroes([.. playerTeam.Combatants.OfType<CombatantSaveData>()
            .Select(hero => CombatantInstance.CreateUICombatant(GameManager.Session, hero)).OfType<CombatantInstance>()]);
        return summary;
    }

    protected override void OnUpdate()
    {
        if (Input.AnyWentDown)
            m_entryAnchor?.GetEntryList<CombatSummaryTeamEntry>().ForEach(row => row.FinishBars());
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        (m_onContinue, m_boardOwner, m_initInfo, m_unseenRewards) = (null, null, null, []);
    }

    private void Initialize(EncounterOutcome outcome, CombatInstance battle, Action onContinue)
    {
        bool won = outcome.Result.IsVictory();
        Show(won, Verdict(outcome.Result, battle), outcome.Rewards, onContinue, battle.InitInfo);
        m_backdrop?.IsActive = false;

        // With rewards beside it there would be no room.
        m_adviceAnchor?.IsActive = !won && outcome.Rewards.Count == 0;
        ShowTips(!won, battle.InitInfo.Owner as BoardEncounterOwner);
        if (m_stats is null)
            ShowHeroes(battle);
        else
            m_stats.Initialize(RecordsOf(battle, CombatTeamID.Player), RecordsOf(battle, CombatTeamID.Enemy));

        // The player must be told if the result isn't the one that he saw.
        if (!outcome.ValidationPassed
            && (won != battle.GetResult().IsVictory() || battle.GameSession.CMAControlledFeatures.RejectValidationFailures))
            MessageBox.OK(Session.LocSettings.m_combatValidationFailedText);
    }

    private void Show(
        bool won, string verdict, IReadOnlyList<DisplayInfo> rewards, Action onContinue, CombatPhaseInitInfo? initInfo = null)
    {
        (m_onContinue, m_initInfo, m_unseenRewards) = (onContinue, initInfo, rewards);
        ShowDungeonButtons(won);
        m_winAnchor.ForEach(part => part.IsActive = won);
        m_loseAnchor.ForEach(part => part.IsActive = !won);
        m_verdict.SetText(verdict);
        m_continueText.SetText(!won ? "BATTLE_BACK" : rewards.Count > 0 ? "BATTLE_COLLECT" : "BATTLE_CONTINUE");
        m_rewardsAnchor.IsActive = rewards.Count > 0;
        m_rewards.Initialize(rewards, nameof(CombatSummaryUI));
        AudioManager.PlaySound(won ? "victory" : "defeat");
    }

    private void ShowTips(bool lost, BoardEncounterOwner? boardOwner)
    {
        m_boardOwner = boardOwner;
        m_tipsAnchor?.IsActive = lost && boardOwner?.CanShowDefeatTips(Session) == true;
    }

    private static string Verdict(EncounterResultType result, CombatInstance battle) =>
        result != EncounterResultType.PerfectVictory ? "BATTLE_VERDICT_VICTORY"
        : battle.AllCombatants.Exists(one => one.OriginalTeam == CombatTeamID.Player && one.HealthPercentage < 1) ? "BATTLE_VERDICT_PERFECT"
        : "BATTLE_VERDICT_UNHURT";

    private static List<TournamentCombatRecord.CombatantData?> RecordsOf(CombatInstance battle, CombatTeamID side) =>
        battle.GetAllCombatantsForSummary(side).ConvertAll(fighter => fighter is null ? null : new TournamentCombatRecord.CombatantData(fighter));

    private void ShowHeroes(CombatInstance battle)
    {
        ShowHeroes([.. battle.GetAllCombatantsForSummary(CombatTeamID.Player).OfType<CombatantInstance>()]);
        var owner = battle.InitInfo.Owner;
        long scored = owner?.GetTotalDamageToMarkedCombatant(battle) ?? -1;
        if (scored < 0)
            return;
        m_totalText.SetNumber(scored);
        m_highScoreAnchor?.IsActive = owner!.IsHighScore(battle.GameSession, scored);
    }

    private void ShowHeroes(List<CombatantInstance> heroes)
    {
        List<CombatantStatistics> all = [new(0, 0, 0), .. heroes.Select(hero => hero.Statistics).OfType<CombatantStatistics>()];
        var best = new CombatantStatistics(
            all.Max(one => one.DamageDealt), all.Max(one => one.DamageTaken), all.Max(one => one.HealGiven));
        foreach (var (index, hero) in heroes.Index())
        {
            var row = m_entryAnchor?.AddEntry<CombatSummaryTeamEntry>(m_teamEntryTID);
            row?.Initialize(hero, best);
            row?.FillBars(m_secondsBeforeBars + index * m_secondsBetweenCombatants);
        }

        m_totalText.SetNumber(all.Sum(one => one.DamageDealt));
        m_highScoreAnchor?.IsActive = false;
    }

    /// <param name="destination">A <see cref="BoardDestination"/>.</param>
    private void OnTipClicked(int destination)
    {
        m_boardOwner!.ReturnDestination = (BoardDestination)destination;
        OnContinueClicked();
    }

    /// <summary>It stays until the loading screen has covered it.</summary>
    private void OnContinueClicked() => Leave(Finish);

    private void Finish()
    {
        (var goOn, m_onContinue) = (m_onContinue, null);
        goOn?.Invoke();
    }
}
