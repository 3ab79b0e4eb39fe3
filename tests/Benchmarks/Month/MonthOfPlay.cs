using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// A month of somebody of middling skill who plays for an hour each evening, through the real calls. A line tells each day, and at
/// the end one for each currency what came in and what went out. MORV_DAYS plays fewer or more days, MORV_HOURS longer evenings, MORV_SEED
/// with other luck, and MORV_FROM begins after so many boards.
/// </summary>
public sealed class MonthOfPlay : IBenchmark
{
    private const int USUAL_DAYS = 30;

    public void Run()
    {
        var (days, seed) = (Read("MORV_DAYS", USUAL_DAYS), Read("MORV_SEED", 1));
        using var player = KeptPlayer.After(seed, Read("MORV_FROM", 0));
        var game = player.Game;
        var bot = new EveningBot(game, seed, Read("MORV_HOURS", 1) * TimeHelpers.SECONDS_PER_HOUR);
        var ledger = new CurrencyLedger(game.Session, () => bot.Place);

        Console.WriteLine("Minutes: of boards, of all else, with nothing to do, and how many more a longer evening would have had.");
        Console.WriteLine("day board  boards else idle more  heroes level power  Keeper  " + CurrencyLedger.BalanceHeader + "  opened");
        for (var day = 1; day <= days; day++)
        {
            var evening = bot.PlayEvening();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{day,3} {evening.Board,-6} {evening.BoardMinutes,5:0}{evening.OtherMinutes,5:0}{evening.IdleMinutes,5:0}{evening.MinutesLeft,5:0}"
                + $"  {evening.Heroes,6}{evening.HeroLevel,6:0.0}{evening.Power,6:0}  {evening.KeeperLevel,6}  {ledger.Balances()}  {string.Join(", ", evening.Opened)}"));
            bot.Sleep();
        }
        Console.WriteLine("The campaign, as its own benchmark shows it, with the team of somebody who does all this.");
        foreach (var board in bot.Steps.Where(step => step.Board >= 0).GroupBy(step => step.Board))
            Console.WriteLine(CampaignBalance.Line($"{board.Key + 1}", [.. board]));
        ledger.PrintPlaces(bot.TimeSpent);
        ledger.Print();
        Console.WriteLine($"{bot.Throws} throws, {bot.Fights} fights, {bot.Defeats} of them lost.");
    }

    private static int Read(string variable, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(variable), CultureInfo.InvariantCulture, out var value) ? value : usual;
}

/// <summary>What one evening was like.</summary>
public sealed record Evening(string Board, List<string> Opened)
{
    public double BoardMinutes { get; set; }
    public double OtherMinutes { get; set; }
    public double IdleMinutes { get; set; }

    /// <summary>What was still to be done when the hour was over.</summary>
    public double MinutesLeft { get; set; }

    // At its end.
    public int Heroes { get; set; }
    public double HeroLevel { get; set; }
    public int Power { get; set; }
    public int KeeperLevel { get; set; }
}
