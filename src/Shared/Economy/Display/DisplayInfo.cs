namespace MORV.Shared;

/// <summary>Describes something that a screen displays.</summary>
public abstract class DisplayInfo;

/// <summary>A reward or a cost as displayed in lists: what it is, and the amount.</summary>
public abstract class MORVDisplayInfo(ICreatesDisplayInfo? originalObject) : DisplayInfo
{
    /// <summary>For things that have no amount, such as a rarity.</summary>
    public const int NO_AMOUNT = -1;

    /// <summary>The template that is displayed.</summary>
    public ICreatesDisplayInfo? OriginalObject { get; set; } = originalObject;

    public int MinAmount { get; set; }
    public int MaxAmount { get; set; }
    public bool IsVariableAmount { get; set; }
    public BalanceDisplayType BalanceDisplay { get; set; } = BalanceDisplayType.On;
    public EntryOverlay Overlay { get; set; }

    public abstract int SpriteTID { get; }

    /// <summary>0 to use the screen's default row.</summary>
    public abstract int ScaledEntryVisualTID { get; }

    public abstract int FixedEntryVisualTID { get; }
    public abstract int TravelEffectTID { get; }
    public abstract int FloatTextTID { get; }
    public abstract LocalizationText? Name { get; }
    public abstract LocalizationText? Description { get; }

    public void SetAmount(int value)
    {
        MinAmount = value;
        MaxAmount = value;
        IsVariableAmount = false;
    }

    public void SetMinMax(int min, int max)
    {
        MinAmount = min;
        MaxAmount = max;
        IsVariableAmount = true;
    }

    /// <summary>Sets the amount and the balance display. Used by every <see cref="ICreatesDisplayInfo"/>.</summary>
    public MORVDisplayInfo Showing(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay)
    {
        MinAmount = minAmount;
        MaxAmount = maxAmount;
        IsVariableAmount = minAmount != maxAmount;
        if (balanceDisplay != BalanceDisplayType.Default)
            BalanceDisplay = balanceDisplay;
        else if (minAmount == NO_AMOUNT && maxAmount == NO_AMOUNT)
            BalanceDisplay = BalanceDisplayType.Off;
        return this;
    }
}

/// <summary>How the number next to the picture is displayed. <c>Maxed</c> marks a reward that was partly converted.</summary>
public enum BalanceDisplayType { Default, Off, On, Maxed }

/// <summary>Marks a reward: it is a bonus, was lost for lack of space, or went into storage.</summary>
public enum EntryOverlay { None, Bonus, Lost, Storage }

/// <summary>Can create a display info for an amount of itself.</summary>
public interface ICreatesDisplayInfo
{
    MORVDisplayInfo? CreateDisplayInfo(int amount, BalanceDisplayType balanceDisplay);

    MORVDisplayInfo? CreateDisplayInfo(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay);
}
