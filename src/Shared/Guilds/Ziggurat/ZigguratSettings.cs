namespace MORV.Shared;

/// <summary>The tuning of the guilds' event, in which they climb from stage to stage. Times are in seconds.</summary>
[CreateETLObjectType("zigguratsettings")]
public sealed class ZigguratSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/ziggurat");

    // Who holds the stages.
    [TemplateIDField(typeof(ZigguratEncounterTemplate))] public List<int> m_stage1Encounters = [];
    [TemplateIDField(typeof(ZigguratEncounterTemplate))] public List<int> m_stage2Encounters = [];
    [TemplateIDField(typeof(ZigguratEncounterTemplate))] public int m_stage3Encounter;

    /// <summary>For each step of the enemies' strength, the power of the teams that it is made for.</summary>
    [ReorderableListField] public List<int> m_teamPowers = [];

    /// <summary>The first stage has at least so many, and so many for each member.</summary>
    public int m_stage1MinEncounterCount;
    public float m_stage1EncounterRate;

    // What each member gets: at the start, and for each stage.
    [ReorderableListField] public List<SKUAmount> m_startRewards = [];
    [ReorderableListField] public List<SKUAmount> m_stage1CompleteRewards = [];
    [ReorderableListField] public List<SKUAmount> m_stage2CompleteRewards = [];
    [ReorderableListField] public List<SKUAmount> m_stage3CompleteRewards = [];

    /// <summary>For who has hurt the last enemy most.</summary>
    [ReorderableListField] public List<SKUAmount> m_stage3HighestDamageRewards = [];

    /// <summary>For a guild that hasn't even done the first stage.</summary>
    [ReorderableListField] public List<SKUAmount> m_consolationRewards = [];

    /// <summary>The entry ticket, of which each stage brings new ones.</summary>
    public string m_refillEntryTicketSKU = "";

    public double m_timeActive;

    /// <summary>A fight that began in time still counts when it ends so much later.</summary>
    public double m_gracePeriod = 900;

    /// <summary>The enemies of the second stage have one of these in common.</summary>
    [TemplateIDField(typeof(ZigguratMetaBuffTemplate))] public List<int> m_stage2MetaBuffs = [];

    /// <summary>Who has no more than this part of its health left is beaten.</summary>
    public float m_defeatedHealthEpsilon = 0.0001f;

    /// <summary>From the end of a run until its last rewards go out.</summary>
    public double m_payoutGracePeriod = 60;

    /// <summary>How long a reward waits in the mailbox.</summary>
    public double m_rewardMailboxMessageTime = 14 * TimeHelpers.SECONDS_PER_DAY;

    // The notices for the members' devices.
    public string m_pnStartID = "";
    public string m_pnCompleteID = "";

    // The letters that its players get. The service sends them by name; these are their words.
    public LocalizationText m_completeActivitySubject = new();
    public LocalizationText m_completeActivityBody = new();
    public LocalizationText m_highestDmaageActivitySubject = new();
    public LocalizationText m_highestDmaageActivityBody = new();
    public LocalizationText m_stageCompleteActivitySubject = new();
    public LocalizationText m_stageCompleteActivityBody = new();

    public LocalizationText m_stageEncounterInProgressText = new();

    // What the guild's chat says of it.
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

    /// <summary>In the first stage it only counts who is beaten.</summary>
    public bool EncounterShowsDamageDealt(int encounterTID) => encounterTID == m_stage3Encounter || m_stage2Encounters.Contains(encounterTID);

    /// <returns>The step of the enemies' strength that suits such a team best.</returns>
    public int FindProgressionIndex(double teamPower) => m_teamPowers.IndexOf(m_teamPowers.MinBy(power => Math.Abs(power - teamPower)));

    public override void Check(ContentReport report)
    {
        base.Check(report);
        foreach (var encounterTID in m_stage1Encounters.Concat(m_stage2Encounters).Append(m_stage3Encounter))
        {
            if (report.Templates.Find<ZigguratEncounterTemplate>(encounterTID)?.m_progression is TowerEnemyDifficultyListProgressionProvider steps
                && report.Templates.Find<TowerEnemyDifficultyList>(steps.m_towerEnemyDifficultyListTID)?.m_progressionList.Count != m_teamPowers.Count)
            {
                report.Error(this, nameof(m_teamPowers), "each step of the enemies' strength is made for one");
            }
        }
    }

    /// <returns>0: there is none to draw.</returns>
    public int GetRandomMetaBuff(Random rng) => m_stage2MetaBuffs.Count == 0 ? tid.NULL : m_stage2MetaBuffs[rng.Next(m_stage2MetaBuffs.Count)];
}
