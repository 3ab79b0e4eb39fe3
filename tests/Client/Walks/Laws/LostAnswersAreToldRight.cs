using System.Text.RegularExpressions;
using Platform.Login;

namespace MORV.Tests;

/// <summary>
/// The service has carried out a call, but its response is lost. A message must not claim then that nothing was paid or changed, and in the
/// end the game must show what the service has stored.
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

            // A message box can't be pressed as soon as it appears.
            game.App.Run(0.5f);

            // An abandoned purchase is logged as an error.
            foreach (var error in game.App.Errors.Where(error => error.Text.Contains("was not successful")).ToList())
                game.App.Errors.Remove(error);
            var promise = UiDriver.Look().Find(sight => Promise().IsMatch(sight.Text)).Text;
            if (promise is not null && Belongings.Loss(held, OnService(game)) is { } loss)
                return [$"\"{promise}\", but {loss} is gone{pressed}"];
            if (Ways.Pressable().Control("MessageBox/confirm") is { } agree)
                UiDriver.Click(agree);
        }

        // The game learns what a store has changed by itself only when the store is opened again.
        var stores = game.Service.Look(LoginIDs.CID, session => SerializerBridge.Copy(session.StoreSaveData));
        PlayerDataManager.Instance.UpdateCache(nameof(LostAnswersAreToldRight), new() { StoreData = stores });

        // A lost wager counts only after its dice have shown it, or its page has been closed.
        if (Difference(game) is not null)
            UIManager.CloseUI(UIManager.Instance.GetUI<CasinoCardUI>());

        // If the response to a poll was lost, a later poll sends it again.
        game.App.RunUntil(() => Difference(game) is null, 60);
        return Difference(game) is { } difference ? [$"the game {difference}{pressed}"] : [];
    }

    private static string? Difference(GameRig game)
    {
        var held = OnService(game);
        var shown = Belongings.Of(game.Session);
        return Belongings.Loss(held, shown) is { } missing ? $"doesn't know of {missing}"
            : Belongings.Loss(shown, held) is { } gone ? $"still has {gone}"
            : null;
    }

    private static Dictionary<string, int> OnService(GameRig game) => game.Service.Look(LoginIDs.CID, session => Belongings.Of(session));

    [GeneratedRegex("nothing (was|has been)|nichts (wurde|gekauft|bezahlt)|wurde nichts", RegexOptions.IgnoreCase)]
    private static partial Regex Promise();
}
