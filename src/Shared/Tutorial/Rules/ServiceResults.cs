namespace MORV.Shared;

/// <summary>A result that only the service runs, when a tutorial starts or is completed. The game itself ignores it.</summary>
public abstract class ServiceResult : Result;

/// <summary>
/// A result that only developers can use, because a client may complete any tutorial at any time, and would get what this result gives. If a
/// player's tutorial has one, the service refuses to start or complete it.
/// </summary>
public abstract class DeveloperServiceResult : ServiceResult;

/// <summary>Gives the player another tutorial. A starting tutorial that ends with this result is part of the introduction.</summary>
public sealed class StartReplayableTutorialResult : ServiceResult
{
    [TemplateIDField(typeof(TutorialNodeGraphTemplate), Required = true)] private readonly int m_tutorialTID;

    /// <summary>Whether the player gets the tutorial even if it has already been completed.</summary>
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

public sealed class ServiceMarkTutorialsCompleteResult : ServiceResult
{
    [TemplateIDField(typeof(TutorialNodeGraphTemplate))] private readonly List<int> m_tutorials = [];

    public IReadOnlyList<int> Tutorials => m_tutorials;
}

/// <summary>Fixes the result of the next dice roll with a certain name.</summary>
public sealed class ServiceQueueForcedDieRollResult : ServiceResult
{
    private readonly string m_name = "";
    [ReorderableListField] private readonly List<ForcedDieRollEntry> m_forcedRolls = [];

    public string Name => m_name;

    public IReadOnlyList<ForcedDieRollEntry> ForcedRolls => m_forcedRolls;
}

/// <summary>Replaces the next loot box of one SKU that is opened with a loot box of another SKU.</summary>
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

/// <summary>Continues the campaign from this board.</summary>
public sealed class ServiceSetCurrentBoardResult : DeveloperServiceResult
{
    [TemplateIDField(typeof(BoardTemplate), Required = true)] private readonly int m_boardTID;

    public int BoardTID => m_boardTID;
}

public sealed class ServiceSetUpgradeTutorialActiveResult : ServiceResult;
