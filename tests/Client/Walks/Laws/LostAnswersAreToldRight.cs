using System.Text.RegularExpressions;
using Platform.Login;

namespace MORV.Tests;

/// <summary>
/// The service has done what it was asked, but its answer never comes. A box that says that nothing was paid or changed would be wrong
/// then, and in the end the game must show what the service holds.
/// </summary>
internal sealed partial class LostAnswersAreToldRight : Law
{
    private const int MOST_BOXES = 4;

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        var held = Belongings.Of(game.Session);
        if (Difference(game) is not null)
            return [];
        var pressed = PressSome(game, random, atMost: 1);
        game.Web.LoseNextCall(1 + ServiceManager.MAX_REQUEST_RETRIES);
        pressed += PressSome(game, random, atMost: 1);
        game.Web.LoseNextCall(0);
        for (var boxes = 0; boxes < MOST_BOXES; boxes++)
        {
            game.App.RunUntil(() => ServiceManager.Instance.IsIdle && !LoadingOverlay.IsShown && LoadingScreen.IsHidden, 30);

            // A box that has only just come can't be pressed yet.
            game.App.Run(0.5f);

            // A purchase that was given up is logged.
            foreach (var error in game.App.Errors.Where(error => error.Text.Contains("was not successful")).ToList())
                game.App.Errors.Remove(error);
            var promise = Hand.Look().Find(sight => Promise().IsMatch(sight.Text)).Text;
            if (promise is not null && Belongings.Loss(held, OnService(game)) is { } loss)
                return [$"\"{promise}\", but {loss} is gone{pressed}"];
            if (Ways.Pressable().Control("MessageBox/confirm") is { } agree)
                Hand.Click(agree);
        }

        // What a store has changed by itself, the game hears when it opens it again.
        var stores = game.Service.Look(LoginIDs.CID, session => SerializerBridge.Copy(session.StoreSaveData));
        PlayerDataManager.Instance.UpdateCache(nameof(LostAnswersAreToldRight), new() { StoreData = stores });

        // A wager is lost only when its dice have shown that, or its page is left.
        if (Difference(game) is not null)
            UIManager.CloseUI(UIManager.Instance.GetUI<CasinoCardUI>());

        // A poll whose answer was lost is sent again with a later one.
        game.App.RunUntil(() => Difference(game) is null, 60);
        return Difference(game) is { } difference ? [$"the game {difference}{pressed}"] : [];
    }

    private static string? Difference(GameRig game)
    {
        var (held, shown) = (OnService(game), Belongings.Of(game.Session));
        return Belongings.Loss(held, shown) is { } missing ? $"doesn't know of {missing}"
            : Belongings.Loss(shown, held) is { } gone ? $"still has {gone}"
            : null;
    }

    private static Dictionary<string, int> OnService(GameRig game) => game.Service.Look(LoginIDs.CID, session => Belongings.Of(session));

    [GeneratedRegex("nothing (was|has been)|nichts (wurde|gekauft|bezahlt)|wurde nichts", RegexOptions.IgnoreCase)]
    private static partial Regex Promise();
}
