namespace MORV.Shared;

/// <summary>The balancing of the ziggurat, a guild event with three stages. Times are in seconds.</summary>
[CreateETLObjectType("zigguratsettings")]
public sealed class ZigguratSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/ziggurat");

    // The encounters of each stage.
    [TemplateIDField(typeof(ZigguratEncounterTemplate))] private readonly List<int> m_stage1Encounters = [];
    [TemplateIDField(typeof(ZigguratEncounterTemplate))] private readonly List<int> m_stage2Encounters = [];
    [TemplateIDField(typeof(ZigguratEncounterTemplate))] private readonly int m_stage3Encounter;

    /// <summary>The power of the player teams for which each difficulty is designed.</summary>
    [ReorderableListField] public List<int> m_teamPowers = [];

    /// <summary>The minimum number of encounters in the first stage. <c>m_stage1EncounterRate</c> is their number per member.</summary>
    private readonly int m_stage1MinEncounterCount;
    private readonly float m_stage1EncounterRate;

    // The rewards for each member, at the start and for each stage.
    [ReorderableListField] public List<SKUAmount> m_startRewards = [];
    [ReorderableListField] private readonly List<SKUAmount> m_stage1CompleteRewards = [];
    [ReorderableListField] private readonly List<SKUAmount> m_stage2CompleteRewards = [];
    [ReorderableListField] private readonly List<SKUAmount> m_stage3CompleteRewards = [];

    /// <summary>The additional reward for the member who has done the most damage to the last enemy.</summary>
    [ReorderableListField] private readonly List<SKUAmount> m_stage3HighestDamageRewards = [];

    /// <summary>The rewards if the guild hasn't even completed the first stage.</summary>
    [ReorderableListField] private readonly List<SKUAmount> m_consolationRewards = [];

    /// <summary>The entry ticket. Members get new ones for each stage.</summary>
    private readonly string m_refillEntryTicketSKU = "";

    private readonly double m_timeActive;

    /// <summary>How long after the end of the run a fight still counts if it was started in time.</summary>
    private readonly double m_gracePeriod = 900;

    /// <summary>The buffs from which one is chosen for the enemies of the second stage.</summary>
    [TemplateIDField(typeof(ZigguratMetaBuffTemplate))] private readonly List<int> m_stage2MetaBuffs = [];

    /// <summary>An enemy counts as defeated if it has no more than this fraction of its health left.</summary>
    private readonly float m_defeatedHealthEpsilon = 0.0001f;

    /// <summary>The time between the end of a run and the payout of its last rewards.</summary>
    private readonly double m_payoutGracePeriod = 60;

    /// <summary>How long a reward can be collected from the mailbox.</summary>
    private readonly double m_rewardMailboxMessageTime = 14 * TimeHelpers.SECONDS_PER_DAY;

    // The push notifications to the members.
    private readonly string m_pnStartID = "";
    private readonly string m_pnCompleteID = "";

    // The mailbox messages to the participants. The service only sends their names, and the game shows these texts.
    private readonly LocalizationText m_completeActivitySubject = new();
    private readonly LocalizationText m_completeActivityBody = new();
    private readonly LocalizationText m_highestDmaageActivitySubject = new();
    private readonly LocalizationText m_highestDmaageActivityBody = new();
    public LocalizationText m_stageCompleteActivitySubject = new();
    public LocalizationText m_stageCompleteActivityBody = new();

    public LocalizationText m_stageEncounterInProgressText = new();

    // The system messages in the guild's chat.
    public LocalizationText m_startChatMessage = new();
    public LocalizationText m_completeChatMessage = new();
    public LocalizationText m_stageCompleteChatMessage = new();

    public IReadOnlyList<int> Stage1Encounters => m_stage1Encounters;
    public IReadOnlyList<int> Stage2Encounters => m_stage2Encounters;
    public int Stage3Encounter => m_stage3Encounter;
    public int Stage1MinEncounterCount => m_stage1MinEncounterCount;
    public float Stage1EncounterRate => m_stage1EncounterRate;
    public IReadOnlyList<SKUAmount> Stage1CompleteRewards => m_stage1CompleteRewards;
    public IReadOnlyList<SKUAmount> Stage2CompleteRewards => m_stage2CompleteRewards;
    public IReadOnlyList<SKUAmount> Stage3CompleteRewards => m_stage3CompleteRewards;
    public IReadOnlyList<SKUAmount> Stage3HighestDamageRewards => m_stage3HighestDamageRewards;
    public IReadOnlyList<SKUAmount> ConsolationRewards => m_consolationRewards;
    public string RefillEntryTicketSKU => m_refillEntryTicketSKU;
    public double TimeActive => m_timeActive;
    public double GracePeriod => m_gracePeriod;
    public IReadOnlyList<int> Stage2MetaBuffs => m_stage2MetaBuffs;
    public float DefeatedHealthEpsilon => m_defeatedHealthEpsilon;
    public double PayoutGracePeriod => m_payoutGracePeriod;
    public double RewardMailboxMessageTime => m_rewardMailboxMessageTime;
    public string PNStartID => m_pnStartID;
    public string PNCompleteID => m_pnCompleteID;
    public LocalizationText CompleteActivitySubject => m_completeActivitySubject;
    public LocalizationText CompleteActivityBody => m_completeActivityBody;
    public LocalizationText HighestDmaageActivitySubject => m_highestDmaageActivitySubject;
    public LocalizationText HighestDmaageActivityBody => m_highestDmaageActivityBody;

    /// <summary>False for the first stage, in which only defeated enemies count.</summary>
    public bool EncounterShowsDamageDealt(int encounterTID) => encounterTID == m_stage3Encounter || m_stage2Encounters.Contains(encounterTID);

    /// <returns>The index of the difficulty that suits a team of this power best.</returns>
    public int FindProgressionIndex(double teamPower) => m_teamPowers.IndexOf(m_teamPowers.MinBy(power => Math.Abs(power - teamPower)));

    public override void Check(ContentReport report)
    {
        base.Check(report);
        foreach (var encounterTID in m_stage1Encounters.Concat(m_stage2Encounters).Append(m_stage3Encounter))
        {
            if (report.Templates.Find<ZigguratEncounterTemplate>(encounterTID)?.ProgressionProvider is TowerEnemyDifficultyListProgressionProvider steps
                && report.Templates.Find<TowerEnemyDifficultyList>(steps.m_towerEnemyDifficultyListTID)?.ProgresionList.Count != m_teamPowers.Count)
            {
                report.Error(this, nameof(m_teamPowers), "needs one entry for each difficulty step of the enemies");
            }
        }
    }

    /// <returns>0 if there are none.</returns>
    public int GetRandomMetaBuff(Random rng) => m_stage2MetaBuffs.Count == 0 ? tid.NULL : m_stage2MetaBuffs[rng.Next(m_stage2MetaBuffs.Count)];
}
