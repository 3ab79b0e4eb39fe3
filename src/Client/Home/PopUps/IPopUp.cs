namespace MORV.Client;

/// <summary>The order in which pop-ups open by themselves.</summary>
public enum PopUpRank
{
    /// <summary>For a pop-up that mustn't wait behind the others.</summary>
    First,

    // What waits for the player at home.
    RateTheGame,
    VipLevelUp,
    DailyReward,
    SeasonRewards,
    TournamentRewards,
    Offers,
    News,
    Activities,
    CurrencyConversion,

    /// <summary>A new player level, for example. Such pop-ups are kept when the player leaves the hub.</summary>
    Last,
}

/// <summary>A pop-up that opens by itself when it is its turn in the <see cref="PopUpQueue"/>.</summary>
public interface IPopUp
{
    /// <summary>Checked when it is the pop-up's turn, because an earlier one may have changed it. If it is false, the pop-up is skipped.</summary>
    bool IsDue => true;

    /// <summary>Whether the pop-up has to wait. Others may open first meanwhile.</summary>
    bool MustWait => false;

    /// <summary>Whether the pop-up is finished. The next one opens only then, and once no page is open.</summary>
    bool IsOver => true;

    /// <summary>Called when it is the pop-up's turn. Does nothing if there is nothing to show.</summary>
    void TryShow();
}

/// <summary>Any screen that only has to wait for its turn.</summary>
internal sealed class SimplePopUp(Action open) : IPopUp
{
    public void TryShow() => open();
}

/// <summary>
/// Marks a pop-up that is shown when the player comes home. Such a class lives in the folder of its feature, and needs no registration.
/// </summary>
[MeansImplicitUse]
[AttributeUsage(AttributeTargets.Class)]
public sealed class ShownAtHomeAttribute(PopUpRank rank) : Attribute
{
    public PopUpRank Rank => rank;
}
