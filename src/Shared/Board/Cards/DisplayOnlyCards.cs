namespace MORV.Shared;

/// <summary>A card that gives a reward.</summary>
[CreateETLObjectType("treasurecard")]
public sealed class TreasureCardTemplate : CardTemplate
{
    private readonly RewardsProvider? m_rewardsProvider;

    /// <summary>Whether the reward is shown on a card, or only flies to its counter.</summary>
    private readonly RewardType? m_rewardType;

    public RewardsProvider? RewardsProvider => m_rewardsProvider;
    public RewardType? RewardType => m_rewardType;
    public override bool IsDisplayOnly => true;

    public IReadOnlyList<SKUAmount>? GetRewardSKUs(EventParticipant participant) => m_rewardsProvider?.GetRewards(participant);

    public override BoardAction? CreateAction(EventParticipant participant) => m_rewardType?.CreateAction(participant);
}

/// <summary>A reward that isn't shown on a card, but only flies to its counter.</summary>
public sealed class ProgressRewardType : RewardType
{
    public override BoardAction? CreateAction(EventParticipant participant) =>
        participant.GetDataByType<InventoryModificationEventData>() is null ? null : new SpawnTreasureCardCurrencyTravelsAction();
}

/// <summary>A page of the story, shown on a card.</summary>
[CreateETLObjectType("journalcard")]
public sealed class JournalCardTemplate : CardTemplate
{
    [ReorderableListField] private readonly List<SKUAmount> m_rewards = [];

    public IReadOnlyList<SKUAmount> Rewards => m_rewards;
    public override bool IsDisplayOnly => true;

    public override BoardAction CreateAction(EventParticipant participant) => new PresentJournalCardAction(this);
}

/// <summary>A card that starts a dialogue.</summary>
[CreateETLObjectType("dialoguecard")]
public sealed class DialogueCardTemplate : CardTemplate
{
    [TemplateIDField] private readonly int m_dialogueTID;

    public int DialogueTID => m_dialogueTID;
    public override bool IsDisplayOnly => true;

    public override BoardAction CreateAction(EventParticipant participant) => new PresentDialogueAction(m_dialogueTID);
}

/// <summary>A thief breaks into the stash: one of its rewards is halved until the token returns home.</summary>
[CreateETLObjectType("greedygoblincard")]
public sealed class GreedyGoblinCardTemplate : CardTemplate
{
    /// <summary>The thief says one of these at random.</summary>
    [TemplateIDField] public List<int> m_dialoguePool = [];

    public override bool IsDisplayOnly => true;

    public override BoardAction CreateAction(EventParticipant participant) =>
        new PresentGreedyGoblinAction(m_dialoguePool.ElementAtOrDefault(participant.Session?.RNG.Next(m_dialoguePool.Count) ?? 0));
}
