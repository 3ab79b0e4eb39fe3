namespace MORV.Shared;

/// <summary>A description of something for a screen to show.</summary>
public abstract class DisplayInfo;

/// <summary>A reward or a cost as lists show it: what it is, and how much of it.</summary>
public abstract class MORVDisplayInfo(ICreatesDisplayInfo? originalObject) : DisplayInfo
{
    /// <summary>The amount of what has no amount, such as a rarity.</summary>
    public const int NO_AMOUNT = -1;

    /// <summary>The template that it stands for.</summary>
    public ICreatesDisplayInfo? OriginalObject { get; set; } = originalObject;

    public int MinAmount { get; set; }
    public int MaxAmount { get; set; }
    public bool IsVariableAmount { get; set; }
    public BalanceDisplayType BalanceDisplay { get; set; } = BalanceDisplayType.On;
    public EntryOverlay Overlay { get; set; }

    public abstract int SpriteTID { get; }

    /// <summary>0: the screen's usual row.</summary>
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

    /// <summary>Sets amount and balance display as every <see cref="ICreatesDisplayInfo"/> does.</summary>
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

/// <summary>How a number stands beside the picture. <c>Maxed</c> marks a reward of which a part was converted.</summary>
public enum BalanceDisplayType { Default, Off, On, Maxed }

/// <summary>A mark over a reward: it came on top, there was no room for it, it went into storage, or it brought a hero.</summary>
public enum EntryOverlay { None, Bonus, Lost, Storage, New }

/// <summary>Can describe an amount of itself.</summary>
public interface ICreatesDisplayInfo
{
    MORVDisplayInfo? CreateDisplayInfo(int amount, BalanceDisplayType balanceDisplay);

    MORVDisplayInfo? CreateDisplayInfo(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay);
}
