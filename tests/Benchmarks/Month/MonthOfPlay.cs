using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// Plays a month through real calls, as a player of average skill with an hour each evening. It prints a line for each day, and finally one
/// for each currency with what was earned and spent. MORV_DAYS sets the number of days, MORV_HOURS the length of an evening, MORV_SEED the
/// luck, and MORV_FROM the number of boards that are already finished.
/// </summary>
public sealed class MonthOfPlay : IBenchmark
{
    private const int USUAL_DAYS = 30;

    public void Run()
    {
        var days = Read("MORV_DAYS", USUAL_DAYS);
        var seed = Read("MORV_SEED", 1);
        using var player = KeptPlayer.After(seed, Read("MORV_FROM", 0));
        var game = player.Game;
        var bot = new EveningBot(game, seed, Read("MORV_HOURS", 1) * TimeHelpers.SECONDS_PER_HOUR);
        var ledger = new CurrencyLedger(game.Session, () => bot.Place);

        Console.WriteLine("Minutes spent on boards, on everything else and idle, and how many more a longer evening would have offered.");
        Console.WriteLine("day board  boards else idle more  heroes level power  Keeper  " + CurrencyLedger.BalanceHeader + "  opened");
        for (var day = 1; day <= days; day++)
        {
            var evening = bot.PlayEvening();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{day,3} {evening.Board,-6} {evening.BoardMinutes,5:0}{evening.OtherMinutes,5:0}{evening.IdleMinutes,5:0}{evening.MinutesLeft,5:0}"
                + $"  {evening.Heroes,6}{evening.HeroLevel,6:0.0}{evening.Power,6:0}  {evening.KeeperLevel,6}  {ledger.Balances()}  {string.Join(", ", evening.Opened)}"));
            bot.Sleep();
        }
        Console.WriteLine("The campaign, in the columns of CampaignBalance, with the team of a player who does all of this.");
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

    /// <summary>How many minutes it would have taken to do everything that was left when the hour was over.</summary>
    public double MinutesLeft { get; set; }

    // At the end of the evening.
    public int Heroes { get; set; }
    public double HeroLevel { get; set; }
    public int Power { get; set; }
    public int KeeperLevel { get; set; }
}
