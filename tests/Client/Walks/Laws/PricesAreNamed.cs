using System.Text.RegularExpressions;
using Platform.Accounting;

namespace MORV.Tests;

/// <summary>Whatever a click costs was shown with its amount on the screen that was clicked. Throws and tries are exceptions.</summary>
internal sealed class PricesAreNamed : Law
{
    private const int MOST_PRESSES = 4;

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        var session = game.Session;
        List<(string ID, int Change)> changes = [];
        void Note(Currency currency, decimal change, PurchaseInfo why)
        {
            // On the way to the hub, the game converts clippings that no hero needs any more.
            if (why.Reason != LedgerReason.Convert && !Belongings.IsTry(session, currency.ID))
                changes.Add((currency.ID, (int)change));
        }

        List<string> breaches = [];
        session.Exchange.OnBalanceChanged += Note;
        for (var presses = random.Next(1, MOST_PRESSES + 1); presses > 0 && !game.App.IsQuitting; presses--)
        {
            changes.Clear();
            var read = UiDriver.Look().ConvertAll(sight => sight.Text);
            var pressed = PressSome(game, random, atMost: 1);

            // Clippings from a letter may unlock their hero at once, together with those that the player already has. A currency that was
            // also gained isn't a price.
            var paid = changes.GroupBy(one => one.ID).Where(same => same.All(one => one.Change < 0)).SelectMany(same => same);
            breaches.AddRange(paid.Where(one => !read.Exists(text => Names(text, session.LocSettings.GetTextForNumber(-one.Change))))
                .Select(one => $"{-one.Change} of {Belongings.NameOf(session, one.ID)} are taken without a word{pressed}"));
        }
        session.Exchange.OnBalanceChanged -= Note;
        return breaches;
    }

    /// <summary>Whether the text contains the amount as a whole number.</summary>
    private static bool Names(string text, string amount) => Regex.IsMatch(text, $@"(?<!\d|\d[.,]){Regex.Escape(amount)}(?!\d|[.,]\d)");
}
