namespace MORV.Shared;

/// <summary>The host of a tournament, with its rules and the length of its phases.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("tournamenthost")]
public sealed class TournamentHostTemplate : TemplateObject
{
    /// <summary>Three for the player's teams, followed by three for the opponent's.</summary>
    public const int RUNE_SLOTS = 6;

    private readonly LocalizationText m_name = new();
    [TemplateIDField(typeof(FactionDescriptorTemplate), Required = true)] private readonly int m_factionTID;
    [ReorderableListField] private readonly List<HostRuneData> m_hostRuneData = [];

    // In seconds.
    private readonly double m_previewDuration, m_availableDuration, m_summaryDuration;

    /// <summary>Replaces some rewards of the leagues with others that are specific to this host.</summary>
    private readonly SKUMap? m_rewardMap;

    /// <summary>The backdrop of the fights.</summary>
    [TemplateIDField(Required = true)] private readonly int m_backdropTID;

    /// <summary>The host's screen.</summary>
    [TemplateIDField] private readonly int m_pvpTournamentsUITID;

    /// <summary>The name of the screen type that shows the rewards.</summary>
    private readonly string m_rewardType = "";

    public LocalizationText Name => m_name;
    public int FactionTID => m_factionTID;
    public SKUMap? RewardMap => m_rewardMap;
    public int BackdropTID => m_backdropTID;
    public int PvPTournamentsUITID => m_pvpTournamentsUITID;
    public string RewardType => m_rewardType;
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

    /// <returns>Null if the reward isn't replaced.</returns>
    public string? RemapRewardID(string? id) => m_rewardMap?.RemapID(id);

    /// <summary>Leaves out invalid rewards.</summary>
    /// <returns>Null if there are no rewards.</returns>
    public List<SKUAmount>? RemapRewards(GameSession session, IReadOnlyCollection<SKUAmount?>? rewards)
    {
        if (rewards is not { Count: > 0 })
            return null;
        return
        [
            .. rewards.OfType<SKUAmount>().Where(reward => reward.IsValid(session))
                .Select(reward => RemapRewardID(reward.ID) is { Length: > 0 } id ? new SKUAmount(id, reward.Amount) : reward),
        ];
    }

    public override void Check(ContentReport report)
    {
        if (m_hostRuneData.Count != RUNE_SLOTS)
            report.Error(this, nameof(m_hostRuneData), $"needs {RUNE_SLOTS} entries, not {m_hostRuneData.Count}; entries may be empty");
        if (m_previewDuration <= 0 || m_availableDuration <= 0 || m_summaryDuration <= 0)
            report.Error(this, nameof(m_availableDuration), "each phase needs a duration above 0");
    }

    public sealed class HostRuneData : SingleLineAutoProperty
    {
        /// <summary>0 for an empty slot.</summary>
        [TemplateIDField(typeof(RuneTemplate))] public int m_runeTID;

        /// <summary>The requirements that a team has to meet to use the rune.</summary>
        [TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementTID;
    }
}
