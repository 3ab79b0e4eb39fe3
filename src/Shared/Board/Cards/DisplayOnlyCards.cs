namespace MORV.Shared;

/// <summary>Something is found.</summary>
[CreateETLObjectType("treasurecard")]
public sealed class TreasureCardTemplate : CardTemplate
{
    public RewardsProvider? m_rewardsProvider;

    /// <summary>Whether the find is shown on a card, or just flies to its counter.</summary>
    public RewardType? m_rewardType;

    public override bool IsDisplayOnly => true;

    public IReadOnlyList<SKUAmount>? GetRewardSKUs(EventParticipant participant) => m_rewardsProvider?.GetRewards(participant);

    public override BoardAction? CreateAction(EventParticipant participant) => m_rewardType?.CreateAction(participant);
}

/// <summary>A find that needs no card: it just flies to its counter.</summary>
public sealed class ProgressRewardType : RewardType
{
    public override BoardAction? CreateAction(EventParticipant participant) =>
        participant.GetDataByType<InventoryModificationEventData>() is null ? null : new SpawnTreasureCardCurrencyTravelsAction();
}

/// <summary>A page of the story.</summary>
[CreateETLObjectType("journalcard")]
public sealed class JournalCardTemplate : CardTemplate
{
    [ReorderableListField] public List<SKUAmount> m_rewards = [];

    public override bool IsDisplayOnly => true;

    public override BoardAction CreateAction(EventParticipant participant) => new PresentJournalCardAction(this);
}

/// <summary>Somebody has something to say.</summary>
[CreateETLObjectType("dialoguecard")]
public sealed class DialogueCardTemplate : CardTemplate
{
    [TemplateIDField] public int m_dialogueTID;

    public override bool IsDisplayOnly => true;

    public override BoardAction CreateAction(EventParticipant participant) => new PresentDialogueAction(m_dialogueTID);
}

/// <summary>A thief gets at the stash: one thing in it is worth half until the token comes home.</summary>
[CreateETLObjectType("greedygoblincard")]
public sealed class GreedyGoblinCardTemplate : CardTemplate
{
    /// <summary>It says one of these.</summary>
    [TemplateIDField] public List<int> m_dialoguePool = [];

    public override bool IsDisplayOnly => true;

    public override BoardAction CreateAction(EventParticipant participant) =>
        new PresentGreedyGoblinAction(m_dialoguePool.ElementAtOrDefault(participant.Session?.RNG.Next(m_dialoguePool.Count) ?? 0));
}
