using System.Globalization;
using System.Text;

namespace MORV.Shared;

/// <summary>An entry of a catalogue: an item, its price, and who can buy it.</summary>
[DataSheetObject("catalogEntry")]
public sealed class CatalogEntry : AutoPropertyBase, IWeightedData, IValidatable
{
    /// <inheritdoc cref="PricingInfo.FREE"/>
    public const string FREE = PricingInfo.FREE;

    // The item for sale. An entry without an item is a placeholder, which counts as an entry but is never sold.
    [DataSheetField("itemID"), TemplateIDField(typeof(ItemDefinitionTemplate))] public int m_gameItemID;
    [DataSheetField("quantity")] private int m_quantity = 1;

    /// <summary>Whether a rotating store can show this together with other entries for the same item. Both must allow it.</summary>
    [DataSheetField("allowDuplicates")] private bool m_allowDuplicates;

    /// <summary>The relative probability that a rotating store chooses this entry.</summary>
    [DataSheetField("weight")] public float m_weight = 1;

    /// <summary>
    /// Offers with a higher priority are shown first. Where players look up how to get an item, only the entry with the highest priority is
    /// listed for each position.
    /// </summary>
    [DataSheetField("priority")] public int m_priority;

    /// <summary>Items that the player must have bought before.</summary>
    [DataSheetField("prerequisites"), TemplateIDField(typeof(ItemDefinitionTemplate))] public List<int> m_prerequisites = [];

    [DataSheetField("hidePurchaseLimitInUI")] private bool m_hidePurchaseLimitInUI;

    /// <summary>Replaces the item's own picture; 0 for none.</summary>
    [DataSheetField("overrideIconSDD"), TemplateIDField] public int m_iconIDOverride;

    /// <summary>The entry's position in the store; 0 for any.</summary>
    [DataSheetField("position")] public int m_positionOverride;

    [DataSheetField("displayName")] private LocalizationText? m_displayNameOverride;

    /// <summary>The text of the banner on the item's card.</summary>
    [DataSheetField("flagID")] private LocalizationText? m_flagID;

    /// <summary>The factor by which each purchase since the last refresh multiplies the price.</summary>
    [DataSheetField("priceScaler")] public float m_priceScale = 1;

    /// <summary>
    /// With a single currency, the price of the first purchase, the second, and so on. With several currencies, the price in each of them.
    /// </summary>
    [DataSheetField("currencyCost")] public List<float> m_costPerPurchase = [];

    /// <summary>The price before a sale, for each currency.</summary>
    [DataSheetField("originalPrice")] public List<float> m_originalPrices = [];

    /// <summary>The SKUs of the currencies, or "Free".</summary>
    [DataSheetField("currencyType")] public List<string> m_currencyTypes = [];

    /// <summary>Identifies the entry in the player's data.</summary>
    [DataSheetField("bundleSku")] public string m_bundleSKU = "";

    /// <summary>The minimum number of seconds between two purchases.</summary>
    [DataSheetField("cooldownTime")] public int m_cooldownTime;

    /// <summary>Even a level of 0 requires a guild. Negative if none is needed.</summary>
    [DataSheetField("guildLevel")] public int m_guildLevel = -1;

    /// <summary>How many times the entry can be bought between two refreshes; 0 for no limit.</summary>
    [DataSheetField("maxPurchases")] public int m_purchaseLimit;

    [DataSheetField("requirements"), TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTemplateID;

    /// <summary>The required VIP level. A negative value sets an upper limit instead: -3 sells to levels 0 to 2.</summary>
    [DataSheetField("vipLevel")] public int m_vipLevel;

    /// <summary>Makes this a timed offer.</summary>
    [DataSheetField("duration")] public OfferDuration? m_duration;

    /// <summary>How many times the item can be bought in each period, such as "1-daily;5-weekly".</summary>
    [DataSheetField("periodicityTags"), PeriodicityTagsField] public string m_periodicityTags = "";

    [JsonIgnore] private PurchaseLimits? m_periodicityLimits;

    public CatalogEntry()
    {
    }

    /// <summary>Creates an independent copy.</summary>
    public CatalogEntry(CatalogEntry other)
    {
        m_gameItemID = other.m_gameItemID;
        m_quantity = other.m_quantity;
        m_allowDuplicates = other.m_allowDuplicates;
        m_weight = other.m_weight;
        m_priority = other.m_priority;
        m_prerequisites = [.. other.Prerequisites];
        m_hidePurchaseLimitInUI = other.m_hidePurchaseLimitInUI;
        m_iconIDOverride = other.m_iconIDOverride;
        m_positionOverride = other.m_positionOverride;
        m_displayNameOverride = other.m_displayNameOverride;
        m_flagID = other.m_flagID;
        m_priceScale = other.m_priceScale;
        m_costPerPurchase = [.. other.CostPerPurchase];
        m_originalPrices = [.. other.OriginalPrices];
        m_currencyTypes = [.. other.CurrencyTypes];
        m_bundleSKU = other.m_bundleSKU;
        m_cooldownTime = other.m_cooldownTime;
        m_guildLevel = other.m_guildLevel;
        m_purchaseLimit = other.m_purchaseLimit;
        m_requirementsTemplateID = other.m_requirementsTemplateID;
        m_vipLevel = other.m_vipLevel;
        m_periodicityTags = other.m_periodicityTags;
        m_duration = other.m_duration is null ? null : new(other.m_duration);
    }

    public int GameItemID => m_gameItemID;
    public int Quantity => m_quantity;
    public bool AllowDuplicates => m_allowDuplicates;
    public float Weight => m_weight;
    public int Priority => m_priority;
    public IReadOnlyList<int> Prerequisites => m_prerequisites ?? [];
    public bool HidePurchaseLimitInUI => m_hidePurchaseLimitInUI;
    public int IconIDOverride => m_iconIDOverride;
    public int PositionOverride => m_positionOverride;
    public LocalizationText? DisplayNameOverride => m_displayNameOverride;
    public LocalizationText? FlagID => m_flagID;
    public float PriceScale => m_priceScale > 0 ? m_priceScale : 1;
    public IReadOnlyList<float> CostPerPurchase => m_costPerPurchase ?? [];
    public IReadOnlyList<float> OriginalPrices => m_originalPrices ?? [];
    public IReadOnlyList<string> CurrencyTypes => m_currencyTypes ?? [];
    public string BundleSKU => m_bundleSKU;
    public int CooldownTime => m_cooldownTime;
    public int GuildLevel => m_guildLevel;
    public int PurchaseLimit => m_purchaseLimit;
    public int RequirementsTemplateID => m_requirementsTemplateID;
    public int VIPLevel => m_vipLevel;
    public OfferDuration? Duration => m_duration;

    // No lock is needed: if two threads parse the text at the same time, they get equal results.
    public PurchaseLimits PeriodicityLimits => m_periodicityLimits ??= new(m_periodicityTags);

    /// <summary>Whether this is only available for a limited time after it was first offered.</summary>
    public bool IsTimedOffer => m_duration is { Length: > 0 };

    /// <summary>Whether each purchase since the last refresh changes the price of the next one.</summary>
    public bool HasChangingPrice => PriceScale != 1 || (CurrencyTypes.Count < 2 && CostPerPurchase.Count > 1);

    /// <summary>Whether this is part of the catalogue, but never shown in a store.</summary>
    public bool IsPlaceholder => tid.IsNull(m_gameItemID) || m_bundleSKU == "";

    /// <summary>Returns the price of the next purchase if there is only one currency.</summary>
    /// <param name="purchaseCount">The number of purchases since the last refresh.</param>
    /// <returns>False if there are several currencies.</returns>
    public bool GetCost(int purchaseCount, out PricingInfo cost)
    {
        cost = new(PricingInfo.UNAFFORDABLE, "");
        if (CurrencyTypes.Count > 1)
            return false;
        var currency = CurrencyTypes is [var only] ? only : PricingInfo.FREE;
        cost = PriceIn(currency, 0, purchaseCount, purchaseCount);
        return true;
    }

    /// <summary>Returns the price of the next purchase in each currency if there are several.</summary>
    /// <returns>False if there is only one currency.</returns>
    public bool GetCost(int purchaseCount, out IReadOnlyList<PricingInfo>? costs)
    {
        costs = CurrencyTypes.Count < 2
            ? null
            : [.. CurrencyTypes.Select((currency, place) => PriceIn(currency, place, place, purchaseCount))];
        return costs is not null;
    }

    public bool HasPrerequisites(Func<int, bool> hasPurchasedItem) => Prerequisites.All(hasPurchasedItem);

    public void OnOverridesApplied(string segment) => m_periodicityLimits = null;

    /// <summary>Creates a name from the SKU, for lists that only developers see.</summary>
    public string GenerateBundleName(string appID)
    {
        var name = new StringBuilder($"VidaDadov {appID.ToUpperInvariant()} ");
        string[] dropped = ["com", "zamugames", "fendrolan", appID];
        foreach (var part in m_bundleSKU.Split('.').Where(part => !dropped.Contains(part, StringComparer.OrdinalIgnoreCase)))
            AppendWords(name, part);
        return $"{name}";
    }

    public void Check(ContentReport report)
    {
        if (m_quantity < 1)
            report.Error(this, nameof(m_quantity), "must be at least 1");
        if (IsPlaceholder)
            return;
        if (CurrencyTypes.Count == 0)
            report.Error(this, nameof(m_currencyTypes), $"names no currency; if the entry is meant to be free, write \"{PricingInfo.FREE}\"");
        else if (CostPerPurchase.All(cost => cost <= 0) && !PricingInfo.IsFreeCurrency(CurrencyTypes[0]))
            report.Error(this, nameof(m_costPerPurchase), "needs a price above 0");
        if (PeriodicityLimits.ToString() != m_periodicityTags)
            report.Error(this, nameof(m_periodicityTags), $"is understood as \"{PeriodicityLimits}\"; correct the rest");
        foreach (var currency in CurrencyTypes.Where(currency => !PricingInfo.IsFreeCurrency(currency)))
            ItemFactory.CheckSKU<CurrencyCreator>(report, this, nameof(m_currencyTypes), currency);
    }

    /// <summary>Appends a part of the SKU. Letters, digits and the parts between underscores become separate words.</summary>
    private static void AppendWords(StringBuilder name, string part)
    {
        var capitalise = true;
        var inDigits = false;
        var afterUnderscore = false;
        foreach (var letter in part)
        {
            if (char.IsNumber(letter))
            {
                name.Append(inDigits ? "" : " ").Append(letter);
                inDigits = true;
            }
            else if (letter == '_')
            {
                capitalise = true;
                inDigits = false;
                afterUnderscore = true;
            }
            else
            {
                name.Append(inDigits || afterUnderscore ? " " : "")
                    .Append(inDigits || capitalise ? char.ToUpper(letter, CultureInfo.InvariantCulture) : letter);
                capitalise = false;
                inDigits = false;
                afterUnderscore = false;
            }
        }
    }

    /// <param name="place">The index of the currency.</param>
    /// <param name="step">The index of the cost. The last one is used for all higher indices.</param>
    private PricingInfo PriceIn(string currency, int place, int step, int purchaseCount)
    {
        decimal? original = place < OriginalPrices.Count ? (decimal)OriginalPrices[place] : null;
        var isSoldOut = m_purchaseLimit >= 1 && purchaseCount >= m_purchaseLimit;
        if (isSoldOut || PricingInfo.IsFreeCurrency(currency))
            return new(isSoldOut ? PricingInfo.UNAFFORDABLE : 0, currency, original);

        var cost = step >= 0 && step < CostPerPurchase.Count ? CostPerPurchase[step] : CostPerPurchase.LastOrDefault();
        return new(Scale(cost, purchaseCount), currency, original);
    }

    /// <summary>Rounds to whole units, like balances. Otherwise a balance of 110 might not be enough for a price that is shown as 110.</summary>
    private decimal Scale(float cost, int purchaseCount)
    {
        try
        {
            return decimal.Round((decimal)cost * (decimal)Math.Pow(PriceScale, purchaseCount));
        }
        catch (OverflowException)
        {
            return PricingInfo.UNAFFORDABLE;
        }
    }
}

/// <summary>Marks a text that contains purchase limits, for which an editor can show a form.</summary>
public sealed class PeriodicityTagsFieldAttribute : FieldMarkerAttribute;
