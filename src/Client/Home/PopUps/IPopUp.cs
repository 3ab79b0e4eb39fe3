namespace MORV.Client;

/// <summary>Who comes first of all that comes up by itself.</summary>
public enum PopUpRank
{
    /// <summary>What the player has just filled or earned.</summary>
    First,

    // What waits for the player at home: all results, and else only one of them, the most welcome first.
    SeasonRewards,
    TournamentRewards,
    VipLevelUp,
    DailyReward,
    Activities,
    News,
    Offers,
    RateTheGame,
    CurrencyConversion,

    /// <summary>A new Keeper level. It waits also for the next place that the player goes to.</summary>
    Last,
}

/// <summary>Something that comes up by itself when <see cref="PopUpQueue"/> gives it its turn.</summary>
public interface IPopUp
{
    /// <summary>Asked all the time. Once it isn't, it never comes up.</summary>
    bool IsDue => true;

    /// <summary>Others may go first meanwhile.</summary>
    bool MustWait => false;

    /// <summary>The next one waits for this, and until no screen is open.</summary>
    bool IsOver => true;

    /// <summary>It is its turn; if there is nothing to show, it does nothing.</summary>
    void TryShow();
}

/// <summary>Any screen that needs no more than its turn.</summary>
internal sealed class SimplePopUp(Action open) : IPopUp
{
    public void TryShow() => open();
}

/// <summary>It only tells of itself, so it is left out if the player has already seen something else at home.</summary>
public interface IAnnouncement : IPopUp
{
    bool IPopUp.IsDue => PopUpQueue.MayAnnounce;
}

/// <summary>Shown when the player comes home. Such a class stands in its area; adding it is all it takes.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ShownAtHomeAttribute(PopUpRank rank) : Attribute
{
    public PopUpRank Rank => rank;
}
