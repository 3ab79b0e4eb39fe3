namespace MORV.Tests;

/// <summary>Counts what a player owns, by name.</summary>
internal static class Belongings
{
    private static readonly HashSet<string?> sm_throws = [.. TestContent.Library.Index.TemplatePaths.Where(path => path.StartsWith("boards/"))
        .Select(path => TestContent.Loader.LoadAsset<TemplateObject>(TestContent.Id(path))).OfType<BoardTemplate>().Select(board => board.RollCost?.ID)];

    /// <param name="withTries">Whether to include throws, keys and everything else that is used up by playing.</param>
    public static Dictionary<string, int> Of(GameSession session, bool withTries = true)
    {
        var currencies = session.CurrencySaveData.CurrencyInfos.Where(info => withTries || !IsTry(session, info.ID))
            .Select(info => (Name: NameOf(session, info.ID), Count: CountOf(session, info)));
        var things = session.ItemsSaveData.ItemSaveDatas.CountBy(item => PathOf(item.ItemTID)).Select(kind => (Name: kind.Key, Count: kind.Value));
        var heroes = session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false }).Select(hero => (Name: PathOf(hero!.CombatantTID), Count: 1));
        var guild = (Name: "a place in a guild", Count: session.Identity.GuildID.Length > 0 ? 1 : 0);
        return currencies.Concat(things).Concat(heroes).Append(guild).GroupBy(one => one.Name).ToDictionary(same => same.Key, same => same.Sum(one => one.Count));
    }

    /// <summary>Whether the hub will convert clippings that no hero needs any more, as soon as its greetings are over.</summary>
    public static bool AreAboutToChange(GameSession session) => session.CurrencySaveData.CheckForPendingCurrencyConvert();

    public static bool IsTry(GameSession session, string id) => sm_throws.Contains(id) || session.GetCurrencyTemplate(id) is RegeneratingCurrencyTemplate;

    public static string NameOf(GameSession session, string id) => session.GetCurrencyTemplate(id) is { } currency ? PathOf(currency.TID) : id;

    /// <returns>Null if nothing has become less.</returns>
    public static string? Loss(Dictionary<string, int> before, Dictionary<string, int> after)
    {
        var losses = before.Select(one => (one.Key, Lost: one.Value - after.GetValueOrDefault(one.Key))).Where(one => one.Lost > 0);
        return string.Join(", ", losses.Select(one => $"{one.Lost} of {one.Key}")) is { Length: > 0 } text ? text : null;
    }

    /// <summary>Includes what has regenerated but isn't booked yet.</summary>
    private static int CountOf(GameSession session, CurrencySaveData info) => session.GetCurrencyTemplate(info.ID) is RegeneratingCurrencyTemplate refilling
        ? refilling.Restore(refilling.GetRegenCurrencySaveData(session), info.Balance, refilling.GetCapacity(session), session.UtcNow.ToUnixSeconds()).Balance
        : info.Balance;

    public static string PathOf(int templateID) => TestContent.Library.Index.PathOf(templateID) ?? $"{templateID}";
}
