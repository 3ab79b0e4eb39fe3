using System.Globalization;
using System.Text;

namespace MORV.Shared;

/// <summary>One thing that a store may sell: what, at which price, and to whom.</summary>
[DataSheetObject("catalogEntry")]
public sealed class CatalogEntry : IWeightedData, IValidatable
{
    // What it sells. Without an item it is a place-holder: it is counted, and never on sale.
    [DataSheetField("itemID"), TemplateIDField(typeof(ItemDefinitionTemplate))] public int m_gameItemID;
    [DataSheetField("quantity")] public int m_quantity = 1;

    /// <summary>It may stand beside others that sell the same item.</summary>
    [DataSheetField("allowDuplicates")] public bool m_allowDuplicates;

    /// <summary>How likely a store that changes puts it on show.</summary>
    [DataSheetField("weight")] public float m_weight = 1;

    /// <summary>Of several offers the highest comes up first. Of entries with the same place it is the one that others point to.</summary>
    [DataSheetField("priority")] public int m_priority;

    /// <summary>Items that must have been bought before.</summary>
    [DataSheetField("prerequisites"), TemplateIDField(typeof(ItemDefinitionTemplate))] public List<int> m_prerequisites = [];

    [DataSheetField("hidePurchaseLimitInUI")] public bool m_hidePurchaseLimitInUI;

    /// <summary>A picture in place of the item's own; 0: none.</summary>
    [DataSheetField("overrideIconSDD"), TemplateIDField] public int m_iconIDOverride;

    /// <summary>Its place on the shelf; 0: wherever there is room.</summary>
    [DataSheetField("position")] public int m_positionOverride;

    [DataSheetField("displayName")] public LocalizationText? m_displayNameOverride;

    /// <summary>The words of the banner on its card.</summary>
    [DataSheetField("flagID")] public LocalizationText? m_flagID;

    /// <summary>Each purchase since the last refresh multiplies the price by this.</summary>
    [DataSheetField("priceScaler")] public float m_priceScale = 1;

    /// <summary>With one currency the price of each purchase in turn; with several, one price for each.</summary>
    [DataSheetField("currencyCost")] public List<float> m_costPerPurchase = [];

    /// <summary>What it cost before a sale.</summary>
    [DataSheetField("originalPrice")] public List<float> m_originalPrices = [];

    /// <summary>The SKUs that it is paid with, or "Free".</summary>
    [DataSheetField("currencyType")] public List<string> m_currencyTypes = [];

    /// <summary>Names the entry in the player's records.</summary>
    [DataSheetField("bundleSku")] public string m_bundleSKU = "";

    /// <summary>The seconds between two purchases.</summary>
    [DataSheetField("cooldownTime")] public int m_cooldownTime;

    /// <summary>Also 0 asks for a guild; below 0 none is needed.</summary>
    [DataSheetField("guildLevel")] public int m_guildLevel = -1;

    /// <summary>How often it can be bought between two refreshes; 0: always.</summary>
    [DataSheetField("maxPurchases")] public int m_purchaseLimit;

    [DataSheetField("requirements"), TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTemplateID;

    /// <summary>Below 0 it is a ceiling: -3 sells to levels 0 to 2.</summary>
    [DataSheetField("vipLevel")] public int m_vipLevel;

    /// <summary>With one it is a timed offer.</summary>
    [DataSheetField("duration")] public OfferDuration? m_duration;

    /// <summary>How often its item can be bought in each period: "1-daily;5-weekly".</summary>
    [DataSheetField("periodicityTags"), PeriodicityTagsField] public string m_periodicityTags = "";

    [JsonIgnore] private PurchaseLimits? m_periodicityLimits;

    public CatalogEntry()
    {
    }

    /// <summary>A copy that can be changed.</summary>
    public CatalogEntry(CatalogEntry other)
    {
        m_gameItemID = other.m_gameItemID;
        m_quantity = other.m_quantity;
        m_allowDuplicates = other.m_allowDuplicates;
        m_weight = other.m_weight;
        m_priority = other.m_priority;
        m_prerequisites = [.. other.Prerequisites];
        (m_hidePurchaseLimitInUI, m_iconIDOverride) = (other.m_hidePurchaseLimitInUI, other.m_iconIDOverride);
        m_positionOverride = other.m_positionOverride;
        m_displayNameOverride = other.m_displayNameOverride;
        m_flagID = other.m_flagID;
        (m_priceScale, m_costPerPurchase) = (other.m_priceScale, [.. other.CostPerPurchase]);
        (m_originalPrices, m_currencyTypes) = ([.. other.OriginalPrices], [.. other.CurrencyTypes]);
        m_bundleSKU = other.m_bundleSKU;
        m_cooldownTime = other.m_cooldownTime;
        m_guildLevel = other.m_guildLevel;
        (m_purchaseLimit, m_requirementsTemplateID) = (other.m_purchaseLimit, other.m_requirementsTemplateID);
        (m_vipLevel, m_periodicityTags) = (other.m_vipLevel, other.m_periodicityTags);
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

    // Two threads may both read the text: they get the same.
    public PurchaseLimits PeriodicityLimits => m_periodicityLimits ??= new(m_periodicityTags);

    /// <summary>It is only on sale for a while after it was first offered.</summary>
    public bool IsTimedOffer => m_duration is { m_length: > 0 };

    /// <summary>Each purchase since the last refresh changes the price of the next.</summary>
    public bool HasChangingPrice => PriceScale != 1 || (CurrencyTypes.Count < 2 && CostPerPurchase.Count > 1);

    /// <summary>It has a place in its catalogue, but no store ever shows it.</summary>
    public bool IsPlaceholder => tid.IsNull(m_gameItemID) || m_bundleSKU == "";

    /// <summary>The price of the next purchase, in one currency.</summary>
    /// <param name="purchaseCount">How often it was bought since the last refresh.</param>
    /// <returns>False: it is paid in several.</returns>
    public bool GetCost(int purchaseCount, out PricingInfo cost)
    {
        cost = new(PricingInfo.UNAFFORDABLE, "");
        if (CurrencyTypes.Count > 1)
            return false;
        var currency = CurrencyTypes is [var only] ? only : PricingInfo.FREE;
        cost = PriceIn(currency, 0, purchaseCount, purchaseCount);
        return true;
    }

    /// <summary>The price of the next purchase, one for each of several currencies.</summary>
    /// <returns>False: there aren't several.</returns>
    public bool GetCost(int purchaseCount, out IReadOnlyList<PricingInfo>? costs)
    {
        costs = CurrencyTypes.Count < 2
            ? null
            : [.. CurrencyTypes.Select((currency, place) => PriceIn(currency, place, place, purchaseCount))];
        return costs is not null;
    }

    public bool HasPrerequisites(Func<int, bool> hasPurchasedItem) => Prerequisites.All(hasPurchasedItem);

    public void OnOverridesApplied(string segment) => m_periodicityLimits = null;

    /// <summary>Words made of the SKU, for lists that nobody but a developer reads.</summary>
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
            report.Error(this, nameof(m_quantity), "it sells at least one");
        if (IsPlaceholder)
            return;
        if (CurrencyTypes.Count == 0)
            report.Error(this, nameof(m_currencyTypes), $"without a currency it would be free: if it shall be, write \"{PricingInfo.FREE}\"");
        else if (CostPerPurchase.All(cost => cost <= 0) && !PricingInfo.IsFreeCurrency(CurrencyTypes[0]))
            report.Error(this, nameof(m_costPerPurchase), "it has no price");
        if (PeriodicityLimits.ToString() != m_periodicityTags)
            report.Error(this, nameof(m_periodicityTags), $"it is read as \"{PeriodicityLimits}\"");
        foreach (var currency in CurrencyTypes.Where(currency => !PricingInfo.IsFreeCurrency(currency)))
            ItemFactory.CheckSKU<CurrencyCreator>(report, this, nameof(m_currencyTypes), currency);
    }

    /// <summary>Letters and digits become words of their own, and an underscore begins a new one.</summary>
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

    /// <param name="place">That of the currency.</param>
    /// <param name="step">Which of the costs counts; beyond the list it is the last one.</param>
    private PricingInfo PriceIn(string currency, int place, int step, int purchaseCount)
    {
        decimal? original = place < OriginalPrices.Count ? (decimal)OriginalPrices[place] : null;
        var isSoldOut = m_purchaseLimit >= 1 && purchaseCount >= m_purchaseLimit;
        if (isSoldOut || PricingInfo.IsFreeCurrency(currency))
            return new(isSoldOut ? PricingInfo.UNAFFORDABLE : 0, currency, original);

        var cost = step >= 0 && step < CostPerPurchase.Count ? CostPerPurchase[step] : CostPerPurchase.LastOrDefault();
        return new(Scale(cost, purchaseCount), currency, original);
    }

    /// <summary>In whole units, since that is how balances are kept: else 110 wouldn't pay what is shown as 110.</summary>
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

/// <summary>A text of purchase limits, for which an editor has a form.</summary>
public sealed class PeriodicityTagsFieldAttribute : FieldMarkerAttribute;
