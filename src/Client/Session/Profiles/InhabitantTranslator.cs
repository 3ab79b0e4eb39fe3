namespace MORV.Client;

/// <summary>
/// Translates the names of generated players and guilds, and their notes, into the language of the game. Texts by real players stay as they
/// are.
/// </summary>
public static class InhabitantTranslator
{
    private static InhabitantWords? People => Load(InhabitantSettings.PATH);

    private static InhabitantWords? Guilds => Load(GuildWorldSettings.PATH);

    /// <param name="words">The name of a player or a guild, or a note.</param>
    public static string Translate(string? words) => words is null ? "" : People?.Translate(words) ?? Guilds?.Translate(words) ?? words;

    /// <summary>Returns the name by which the service knows a generated player, given their name in the language of the game.</summary>
    public static string FindOriginalName(string name) => People?.FindOriginalName(name) ?? name;

    /// <summary>Finds guilds by the beginning of their names in the language of the game.</summary>
    /// <returns>The names by which the service knows them.</returns>
    public static IEnumerable<string> FindOriginalGuilds(string prefix) => Guilds?.FindOriginalNames(prefix) ?? [];

    /// <returns>Null if the game is in their original language.</returns>
    private static InhabitantWords? Load(string path) =>
        Session.Loader.LoadAsset<InhabitantWords>(tid.Of(AssetFactory.Instance.GetLocalizedAssetPath(path)));
}
