namespace MORV.Client;

/// <summary>
/// The inhabitants speak the language of the game: their names, those of their guilds, and the notes on the doors. What a real player
/// has written stays as it is.
/// </summary>
public static class InhabitantTranslator
{
    private static InhabitantWords? People => Load(InhabitantSettings.PATH);

    private static InhabitantWords? Guilds => Load(GuildWorldSettings.PATH);

    /// <param name="words">A name, be it of a player or of a guild, or a note.</param>
    public static string Translate(string? words) => words is null ? "" : People?.Translate(words) ?? Guilds?.Translate(words) ?? words;

    /// <summary>By which the service knows whoever is called so in the language of the game.</summary>
    public static string FindOriginalName(string name) => People?.FindOriginalName(name) ?? name;

    /// <summary>The same for all guilds whose names begin like that.</summary>
    public static IEnumerable<string> FindOriginalGuilds(string prefix) => Guilds?.FindOriginalNames(prefix) ?? [];

    /// <returns>Null: it is their own language.</returns>
    private static InhabitantWords? Load(string path) =>
        Session.Loader.LoadAsset<InhabitantWords>(tid.Of(AssetFactory.Instance.GetLocalizedAssetPath(path)));
}
