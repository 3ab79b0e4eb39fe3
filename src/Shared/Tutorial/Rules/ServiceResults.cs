namespace MORV.Shared;

/// <summary>What the service does when a lesson starts or is completed. The game itself does nothing then.</summary>
public abstract class ServiceResult : Result;

/// <summary>Is refused to players, and with it the completion of the lesson.</summary>
public abstract class DeveloperServiceResult : ServiceResult;

/// <summary>Hands the player another lesson. A lesson that does so is part of the first evenings.</summary>
public sealed class StartReplayableTutorialResult : ServiceResult
{
    [TemplateIDField(typeof(TutorialNodeGraphTemplate), Required = true)] private readonly int m_tutorialTID;

    /// <summary>Also one that is completed.</summary>
    private readonly bool m_ignoreComplete;

    public int TutorialTID => m_tutorialTID;

    public bool IgnoreComplete => m_ignoreComplete;
}

public sealed class ServiceAddItemsToInventoryResult : DeveloperServiceResult
{
    [SKU] private readonly List<string> m_itemSKUs = [];

    public IReadOnlyList<string> ItemSKUs => m_itemSKUs;
}

public sealed class ServiceCompleteStoryForBoardResult : DeveloperServiceResult
{
    [TemplateIDField(typeof(BoardTemplate), Required = true)] private readonly int m_boardTID;

    public int BoardTID => m_boardTID;
}

public sealed class ServiceMarkTutorialsCompleteResult : DeveloperServiceResult
{
    [TemplateIDField(typeof(TutorialNodeGraphTemplate))] private readonly List<int> m_tutorials = [];

    public IReadOnlyList<int> Tutorials => m_tutorials;
}

/// <summary>Decides a throw beforehand. It falls so once, when the game asks for it by its name.</summary>
public sealed class ServiceQueueForcedDieRollResult : ServiceResult
{
    private readonly string m_name = "";
    [ReorderableListField] private readonly List<ForcedDieRollEntry> m_forcedRolls = [];

    public string Name => m_name;

    public IReadOnlyList<ForcedDieRollEntry> ForcedRolls => m_forcedRolls;
}

/// <summary>The next box of one kind that is opened is one of another kind.</summary>
public sealed class ServiceQueueLootBoxReplacementResult : ServiceResult
{
    [SKU] private readonly string m_originalLootBoxSKU = "", m_replacementLootBoxSKU = "";

    public string OriginalLootBoxSKU => m_originalLootBoxSKU;

    public string ReplacementLootBoxSKU => m_replacementLootBoxSKU;
}

public sealed class ServiceSetAllCurrenciesResult : DeveloperServiceResult
{
    private readonly int m_amount;

    public int Amount => m_amount;
}

public sealed class ServiceSetCurrencyBalanceResult : DeveloperServiceResult
{
    private readonly int m_amount;
    [Currency] private readonly string m_sku = "";

    public int Amount => m_amount;

    public string SKU => m_sku;
}

/// <summary>The campaign goes on from this board.</summary>
public sealed class ServiceSetCurrentBoardResult : DeveloperServiceResult
{
    [TemplateIDField(typeof(BoardTemplate), Required = true)] private readonly int m_boardTID;

    public int BoardTID => m_boardTID;
}

public sealed class ServiceSetUpgradeTutorialActiveResult : ServiceResult;
