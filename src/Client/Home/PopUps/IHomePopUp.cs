namespace MORV.Client;

/// <summary>What the hub may show by itself when the player comes home: all results, and else only one of them, the most welcome first.</summary>
public enum HomePopUp
{
    SeasonRewards,
    TournamentRewards,
    VipLevelUp,
    DailyReward,
    Activities,
    News,
    Offers,
    RateTheGame,
    CurrencyConversion,
}

/// <summary>Shows what its <see cref="ShownAtHomeAttribute"/> names. Such a class stands in its area; adding it is all it takes.</summary>
public interface IHomePopUp
{
    /// <summary>
    /// It is its turn; if there is nothing to show, it does nothing. The next waits until no screen lies on the hub. Who asks the
    /// service first keeps the next one back with <c>BlockHomeUIPopUps.Hold()</c>.
    /// </summary>
    void TryShow();
}

[AttributeUsage(AttributeTargets.Class)]
public sealed class ShownAtHomeAttribute(HomePopUp popUp) : Attribute
{
    public HomePopUp PopUp => popUp;
}
