using static MORV.Shared.TournamentCombatRecord;

namespace MORV.Client;

/// <summary>
/// Shows what each fighter did, one team at a time. The rows appear one after the other, then their bars fill. A click anywhere skips the
/// animation.
/// </summary>
public sealed class FightStats : Component
{
    private const string SHOW_UI_TRIGGER_NAME = "tShowUI";

    [FromLayout, TemplateIDField] private readonly int m_teamEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_enemyTeamEntryTID;
    [FromLayout] private readonly EntryListElement m_entryAnchor = null!;

    // Only set if the other side is shown too.
    [FromLayout] private readonly EntryListElement? m_enemyEntryAnchor;

    /// <summary>Whether the two sides face each other. Then the player's first place is the one nearest to the enemies.</summary>
    [FromLayout] private readonly bool m_facesFoe;

    [FromLayout] private readonly TeamTabs? m_teamTabs;

    [FromLayout] private readonly CombatSummaryDamageEntry? m_damageEntry;

    [FromLayout] private readonly float m_secondsBetweenCombatantEntrances = 0.15f, m_delayAfterCombatantEntranceAnims = 0.2f;
    [FromLayout] private readonly float m_secondsBetweenStats = 0.1f, m_secondsBetweenCombatants = 0.1f;

    private IReadOnlyList<CombatantData?> m_playerTeam = [], m_opponentTeam = [];

    /// <summary>The current animation, or null.</summary>
    private Routine? m_show;

    /// <summary>Called when all bars are full, for each team again.</summary>
    public Action? OnShown { get; set; }

    private static int TeamSize => Session.GameSettings.MaxTeamSize;

    private List<CombatSummaryTeamEntry> Rows =>
        [.. m_entryAnchor.GetEntryList<CombatSummaryTeamEntry>(), .. m_enemyEntryAnchor?.GetEntryList<CombatSummaryTeamEntry>() ?? []];

    /// <summary>Initializes the statistics. Both lists contain the places of all teams in order, with null for an empty place.</summary>
    /// <param name="score">The damage that counts as the player's score, or a negative number if there is no score.</param>
    /// <param name="isPractice">Whether the player has only practised, so that the score isn't recorded.</param>
    public void Initialize(
        IReadOnlyList<CombatantData?> playerTeam, IReadOnlyList<CombatantData?> opponentTeam, long score = -1, bool isHighScore = false,
        bool isPractice = false)
    {
        m_playerTeam = playerTeam;
        m_opponentTeam = opponentTeam;
        m_teamTabs?.Initialize((Math.Max(playerTeam.Count, opponentTeam.Count) + TeamSize - 1) / TeamSize);
        m_damageEntry?.Owner.IsActive = score >= 0;
        m_damageEntry?.Initialize(score, isHighScore, isPractice);
        RecreateTeamEntries();
        Owner.Get<Animator>()?.SetTrigger(SHOW_UI_TRIGGER_NAME);
    }

    protected override void OnUpdate()
    {
        if (m_show is not { IsDone: false } || !Input.AnyWentDown)
            return;
        m_show.Cancel();
        m_show = null;
        m_damageEntry?.ActivateEntranceAnimation();
        foreach (var row in Rows)
        {
            row.ActivateEntranceAnimation();
            row.FinishBars();
        }
        OnShown?.Invoke();
    }

    private void RecreateTeamEntries()
    {
        CreateTeamEntries(m_entryAnchor, m_teamEntryTID, m_playerTeam, mirrored: m_facesFoe);
        if (m_enemyEntryAnchor is not null)
            CreateTeamEntries(m_enemyEntryAnchor, m_enemyTeamEntryTID, m_opponentTeam);
    }

    /// <summary>Creates the rows of a team. The best value of the whole side, in any of its teams, is a full bar.</summary>
    private void CreateTeamEntries(EntryListElement anchor, int rowTID, IReadOnlyList<CombatantData?> side, bool mirrored = false)
    {
        anchor.ClearEntries();
        var all = side.OfType<CombatantData>().ToList();
        var best = new CombatantStatistics(Most(one => one.DamageDealt), Most(one => one.DamageTaken), Most(one => one.HealGiven));
        var team = side.Skip((m_teamTabs?.CurrentTeamIndex ?? 0) * TeamSize).Take(TeamSize);
        foreach (var fighter in mirrored ? team.Reverse() : team)
        {
            if (fighter is { TID: not tid.NULL })
                anchor.AddEntry<CombatSummaryTeamEntry>(rowTID)?.Initialize(fighter, best);
        }

        long Most(Func<CombatantData, long> count) => all.Select(count).DefaultIfEmpty().Max();
    }

    [AnimatorEvent]
    private void Animator_ShowCombatants()
    {
        m_show?.Cancel();
        m_show = StartRoutine(ShowCombatants());
    }

    [AnimatorEvent]
    private void Animator_TriggerTeamSwitch()
    {
        RecreateTeamEntries();
        m_teamTabs?.OnTeamSwitched();
        Animator_ShowCombatants();
    }

    private IEnumerator ShowCombatants()
    {
        var rows = Rows;
        foreach (var row in rows)
        {
            row.ActivateEntranceAnimation();
            yield return Wait.RealSeconds(m_secondsBetweenCombatantEntrances);
        }
        if (m_damageEntry is { IsLive: true })
        {
            m_damageEntry.ActivateEntranceAnimation();
            yield return Wait.RealSeconds(m_secondsBetweenCombatantEntrances);
        }
        yield return Wait.RealSeconds(m_delayAfterCombatantEntranceAnims);

        Routine? last = null;
        foreach (var row in rows)
        {
            last = row.ActivateBarFillSequence(m_secondsBetweenStats);
            yield return Wait.RealSeconds(m_secondsBetweenCombatants);
        }
        yield return last;
        OnShown?.Invoke();
    }
}
