namespace MORV.Shared;

/// <summary>The host of one tournament: who they are, their rules, and how long each phase lasts.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamenthost")]
public sealed class TournamentHostTemplate : TemplateObject
{
    /// <summary>Three for the player's teams, then three for the opponent's.</summary>
    public const int RUNE_SLOTS = 6;

    public LocalizationText m_name = new();
    [TemplateIDField(typeof(FactionDescriptorTemplate), Required = true)] public int m_factionTID;
    [ReorderableListField] public List<HostRuneData> m_hostRuneData = [];

    // In seconds.
    public double m_previewDuration, m_availableDuration, m_summaryDuration;

    /// <summary>Puts the host's own things in the place of what the leagues promise.</summary>
    public SKUMap? m_rewardMap;

    /// <summary>Where the fights take place.</summary>
    [TemplateIDField(Required = true)] public int m_backdropTID;

    /// <summary>The host's screen.</summary>
    [TemplateIDField] public int m_pvpTournamentsUITID;

    /// <summary>The screen on which the rewards are shown, by its name in the game's list of them.</summary>
    public string m_rewardType = "";

    public IReadOnlyList<HostRuneData> HostRunes => m_hostRuneData;
    public TimeSpan PreviewDuration => TimeHelpers.SpanForSeconds(m_previewDuration);
    public TimeSpan AvailableDuration => TimeHelpers.SpanForSeconds(m_availableDuration);
    public TimeSpan SummaryDuration => TimeHelpers.SpanForSeconds(m_summaryDuration);

    public TimeSpan GetTournamentPhaseDuration(TournamentHostPhase phase) => phase switch
    {
        TournamentHostPhase.Preview => PreviewDuration,
        TournamentHostPhase.Available => AvailableDuration,
        TournamentHostPhase.Summary => SummaryDuration,
        _ => default,
    };

    /// <returns>Null: it stays what it is.</returns>
    public string? RemapRewardID(string? id) => m_rewardMap?.RemapID(id);

    /// <summary>Without those that nobody could be given.</summary>
    public List<SKUAmount> RemapRewards(GameSession session, IEnumerable<SKUAmount?>? rewards) =>
    [
        .. (rewards ?? []).OfType<SKUAmount>().Where(reward => reward.IsValid(session))
            .Select(reward => RemapRewardID(reward.ID) is { Length: > 0 } id ? new SKUAmount(id, reward.Amount) : reward),
    ];

    public override void Check(ContentReport report)
    {
        if (m_hostRuneData.Count != RUNE_SLOTS)
            report.Error(this, nameof(m_hostRuneData), $"needs {RUNE_SLOTS} places, not {m_hostRuneData.Count}; one may be empty");
        if (m_previewDuration <= 0 || m_availableDuration <= 0 || m_summaryDuration <= 0)
            report.Error(this, nameof(m_availableDuration), "each phase must last for a while");
    }

    public sealed class HostRuneData : SingleLineAutoProperty
    {
        /// <summary>0: the place is empty.</summary>
        [TemplateIDField(typeof(RuneTemplate))] public int m_runeTID;

        /// <summary>What a team needs for it.</summary>
        [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementTID;
    }
}
