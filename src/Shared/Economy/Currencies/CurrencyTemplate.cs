using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A currency: how it is shown, bought, converted and consumed.</summary>
public class CurrencyTemplate : MORVItemDefinitionTemplate
{
    /// <summary>What a click on its counter opens.</summary>
    public enum ResourcesClickAction { Inspector, Store, NotEnoughCurrency }

    /// <summary>Where the player is led who hasn't enough of it.</summary>
    public enum NotEnoughCurrencyAction { None = -1, OpenStore, OpenFindUI, OpenSummoningUI }

    /// <summary>Whether a grant may lift the balance above the capacity (<c>Soft</c>), or loses the rest.</summary>
    public enum CurrencyClampingStyle { Soft, Hard }

    public const int UNLIMITED_ADS = -1;

    [TemplateIDField] public int m_travelEffectTID;

    /// <summary>How many effects fly for an amount.</summary>
    public Curve m_travelCount = new((1, 1), (5, 5), (100, 8), (1000, 12));

    public LocalizationText? m_notEnoughTitle;
    public LocalizationText? m_notEnoughBody;
    public ResourcesClickAction m_resourcesUIClickAction;
    public NotEnoughCurrencyAction m_notEnoughCurrencyUIAction = NotEnoughCurrencyAction.None;
    [TemplateIDField] public int m_associatedStoreTID;

    public CurrencyAmount? m_buyCost;
    public int m_buyRewardAmount;

    /// <summary>The hero whose shards these are.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] public int m_associatedCombatant;

    /// <summary>How much is kept; each unit above that becomes <see cref="m_convertToCurrency"/>.</summary>
    public ConvertLogic? m_convertLogic;

    public CurrencyAmount m_convertToCurrency = new();

    public int m_consumeCost;
    public LocalizationText? m_consumePromptBody;
    public ConsumeLogic? m_consumeEffect;

    public int m_adPlayLimit;
    public int m_adRestoreAmount;

    /// <summary>Of a hero's health, each time that it is used; 0: it heals nobody.</summary>
    public int HealPercent => (int)MathF.Round(100 * ((m_consumeEffect as HealHeroesConsumeLogic)?.m_healPerc ?? 0));

    public virtual CurrencyClampingStyle ClampingStyle => CurrencyClampingStyle.Soft;

    public static ItemType GetItemType() => new("Currency", PurchaseType.Resource);

    /// <summary>The context in which a currency is consumed.</summary>
    /// <param name="boardTID">0 off the board.</param>
    public static EventParticipant ConsumeParticipant(GameSession session, int boardTID) =>
        boardTID == 0 ? new(session) : new(session, new BoardTIDEventData(boardTID));

    public bool ShouldConvert(GameSession session) =>
        m_convertLogic is not null && m_convertToCurrency.Amount > 0 && m_convertToCurrency.IsValid(session);

    /// <summary>The largest balance that is kept; -1: any.</summary>
    public int GetConversionLimit(GameSession session) =>
        ShouldConvert(session) ? m_convertLogic!.GetConversionLimit(session, this) : MORVConsts.INVALID_CONVERSION_LIMIT;

    public bool AmountRequiresConversion(GameSession session, int amount) =>
        GetConversionLimit(session) is >= 0 and var limit && limit < amount;

    public PlayerDataResponseStatus CanConsume(EventParticipant participant) =>
        m_consumeEffect?.CanConsume(participant, this) ?? PlayerDataResponseStatus.InvalidCurrency;

    public bool CanWatchAd(GameSession session) =>
        session.GameSettings.EnableAds
            && (m_adPlayLimit == UNLIMITED_ADS || session.AdsSaveData.GetPlayCount(TID, session.UtcNow) < m_adPlayLimit);

    public int GetTravelCount(int amount) => (int)m_travelCount.At(amount);

    public override void Check(ContentReport report)
    {
        if ((m_buyCost is null) != (m_buyRewardAmount <= 0))
            report.Error(this, nameof(m_buyCost), $"it and {nameof(m_buyRewardAmount)} go together: give both or neither");
        if (m_convertToCurrency.ID == ProductID)
            report.Error(this, nameof(m_convertToCurrency), "a currency can't convert into itself");
    }
}

/// <summary>The look of a currency that has a row of its own in lists of resources.</summary>
public sealed class CurrencyAppearanceComponent : AppearanceComponent
{
    [TemplateIDField] private readonly int m_resourceEntryVisualTID;

    public int ResourceEntryVisualTID => m_resourceEntryVisualTID;
}
