using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A currency: how it is shown, bought, converted and consumed.</summary>
public class CurrencyTemplate : MORVItemDefinitionTemplate
{
    /// <summary>What opens when the player clicks the currency's counter.</summary>
    public enum ResourcesClickAction { Inspector, Store, NotEnoughCurrency }

    /// <summary>Where players are sent if they don't have enough.</summary>
    public enum NotEnoughCurrencyAction { None = -1, OpenStore, OpenFindUI, OpenSummoningUI }

    /// <summary>Whether a reward can raise the balance above the capacity (<c>Soft</c>), or the excess is lost (<c>Hard</c>).</summary>
    public enum CurrencyClampingStyle { Soft, Hard }

    public const int UNLIMITED_ADS = -1;

    [TemplateIDField] private readonly int m_travelEffectTID;

    /// <summary>How many effects fly for an amount.</summary>
    private readonly Curve m_travelCount = new((1, 1), (5, 5), (100, 8), (1000, 12));

    private readonly LocalizationText? m_notEnoughTitle;
    private readonly LocalizationText? m_notEnoughBody;
    private readonly ResourcesClickAction m_resourcesUIClickAction;
    private readonly NotEnoughCurrencyAction m_notEnoughCurrencyUIAction = NotEnoughCurrencyAction.None;
    [TemplateIDField] private readonly int m_associatedStoreTID;

    private readonly CurrencyAmount? m_buyCost;
    private readonly int m_buyRewardAmount;

    /// <summary>The hero whose shards these are.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] private readonly int m_associatedCombatant;

    /// <summary>Defines a limit. Everything above it is converted to <see cref="m_convertToCurrency"/>.</summary>
    private readonly ConvertLogic? m_convertLogic;

    private readonly CurrencyAmount m_convertToCurrency = new();

    private readonly int m_consumeCost;
    private readonly LocalizationText? m_consumePromptBody;
    private readonly ConsumeLogic? m_consumeEffect;

    private readonly int m_adPlayLimit;
    private readonly int m_adRestoreAmount;

    public int TravelEffectTID => m_travelEffectTID;
    public LocalizationText? NotEnoughTitle => m_notEnoughTitle;
    public LocalizationText? NotEnoughBody => m_notEnoughBody;
    public ResourcesClickAction ResourcesUIClickAction => m_resourcesUIClickAction;
    public NotEnoughCurrencyAction NotEnoughCurrencyUIAction => m_notEnoughCurrencyUIAction;
    public int AssociatedStoreTID => m_associatedStoreTID;
    public CurrencyAmount? BuyCost => m_buyCost;
    public int BuyRewardAmount => m_buyRewardAmount;
    public int AssociatedCombatant => m_associatedCombatant;
    public CurrencyAmount ConvertToCurrency => m_convertToCurrency;
    public int ConsumeCost => m_consumeCost;
    public LocalizationText? ConsumePromptBody => m_consumePromptBody;
    public ConsumeLogic? ConsumeEffect => m_consumeEffect;
    public int AdPlayLimit => m_adPlayLimit;
    public int AdRestoreAmount => m_adRestoreAmount;

    /// <summary>How many percent of a hero's health each use restores; 0 if the currency doesn't heal.</summary>
    public int HealPercent => (int)MathF.Round(100 * ((m_consumeEffect as HealHeroesConsumeLogic)?.m_healPerc ?? 0));

    public virtual CurrencyClampingStyle ClampingStyle => CurrencyClampingStyle.Soft;

    [PublicAPI]
    public static ItemType GetItemType() => new("Currency", PurchaseType.Resource);

    /// <summary>Creates the context in which a currency is consumed.</summary>
    /// <param name="boardTID">0 if not used on a board.</param>
    public static EventParticipant ConsumeParticipant(GameSession session, int boardTID) =>
        boardTID == 0 ? new(session) : new(session, new BoardTIDEventData(boardTID));

    public bool ShouldConvert(GameSession session) =>
        m_convertLogic is not null && m_convertToCurrency.Amount > 0 && m_convertToCurrency.IsValid(session);

    /// <summary>Returns the balance above which the currency is converted, or -1 for no limit.</summary>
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
            report.Error(this, nameof(m_buyCost), $"set both this and {nameof(m_buyRewardAmount)}, or neither");
        if (m_convertToCurrency.ID == ProductID)
            report.Error(this, nameof(m_convertToCurrency), "a currency can't convert into itself");
    }
}

/// <summary>The appearance of a currency that has its own row in lists of resources.</summary>
public sealed class CurrencyAppearanceComponent : AppearanceComponent
{
    [TemplateIDField] private readonly int m_resourceEntryVisualTID;

    public int ResourceEntryVisualTID => m_resourceEntryVisualTID;
}
