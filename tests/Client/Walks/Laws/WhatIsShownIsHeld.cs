using System.Text.RegularExpressions;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>
/// Once all rewards have landed, each counter shows the player's balance, and a price is red exactly if the player can't pay it. Rewards in
/// a window land when it is closed, even if that window hasn't opened yet.
/// </summary>
internal sealed partial class WhatIsShownIsHeld : Law
{
    private const float LANDING = 5;

    private static GameSession Session => GameManager.Session;

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        var pressed = PressSome(game, random, atMost: 3);
        // The last click may have ended the game, so that nothing lands any more.
        if (game.App.IsQuitting)
            return [];
        game.App.Run(LANDING, step: 0.05f);
        // On a board, the token may have moved on and won something only now.
        game.App.RunUntil(static () => !SKUTravel.IsTraveling, LANDING);
        IEnumerable<(Component Visual, string? Breach)> found =
        [
            .. Scene.All<CurrencyUI>().Select(counter => ((Component)counter, Check(counter))),
            .. Scene.All<CurrencyBalanceVisual>().Select(price => ((Component)price, Check(price))),
            .. Scene.All<ShopCurrencyVisual>().Select(price => ((Component)price, Check(price))),
        ];
        return [.. found.Where(one => one.Breach is not null).Select(one => $"{NameOf(one.Visual.Owner)} {one.Breach}{pressed}")];
    }

    private static string? Check(CurrencyUI counter)
    {
        if (!counter.IsLive || Session.GetCurrencyTemplate(counter.DisplayCurrency) is not { } currency)
            return null;
        var isToCome = PlayerPanel.IsLevelDue || ResourcesPanel.BlockingUIOperation || UIManager.Instance.OpenUIs.Any(screen => screen.IsModal);
        if (SKUTravel.GetTotalAmount(currency.ProductID) > 0 && isToCome)
            return null;
        var held = Held(currency);
        var refilling = currency as RegeneratingCurrencyTemplate;
        var text = Get<Label>(counter, refilling is not null ? "m_minMaxText" : "m_amtText").Text;

        // A counter shows a refill as soon as it is due, before it is booked.
        var most = Math.Max(held, refilling?.GetCapacity(Session) ?? 0);
        var isRight = Enumerable.Range(held, most - held + 1).Any(amount => text.Split('/')[0].Trim() == Written(amount));
        return isRight ? null : $"shows {text} where {held} are held, and {SKUTravel.GetTotalAmount(currency.ProductID)} never land";
    }

    private static string? Check(CurrencyBalanceVisual price)
    {
        if (!price.IsLive || price.CurrencyTemplate is not { } currency || Get<object>(price, "m_balanceDisplay") is not BalanceDisplayType.On
            || Get<object>(price, "m_displayMode") is not CurrencyBalanceVisual.DisplayMode.Amt)
            return null;
        var held = Held(currency);
        var asked = Get<int>(price, "m_requiredAmount");
        if (!Get<bool>(price, "m_showAmtOnly"))
            return Get<Label?>(price, "m_minMaxText") is { IsLive: true } pair && Tags().Replace(pair.Text, "").Split('/')[0].Trim() != Written(held)
                ? $"shows {pair.Text} where {held} are held"
                : null;
        return Get<bool>(price, "m_colorize") && Get<Label?>(price, "m_amountText") is { IsLive: true } amount ? CheckColour(amount, asked, held) : null;
    }

    private static string? Check(ShopCurrencyVisual price) =>
        price.IsLive && Get<CurrencyTemplate?>(price, "m_currencyTemplate") is { } currency && Get<Label>(price, "m_normalPriceText") is { IsLive: true } amount
            ? CheckColour(amount, (int)Get<decimal>(price, "m_price"), Held(currency))
            : null;

    private static string? CheckColour(Label label, int asked, int held)
    {
        var isRed = label.Color == Theme.Color("health");
        return isRed == asked > held ? null : $"is {(isRed ? "" : "not ")}red: it asks {asked}, and {held} are held";
    }

    private static int Held(CurrencyTemplate currency) => CurrencyHelpers.GetCurrencyBalanceSansTraveling(currency);

    private static string Written(int amount) => Session.LocSettings.GetTextForNumber(amount);

    private static T Get<T>(object it, string field) => UnitTestHelpers.GetVariable<T>(it, field);

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}
