namespace MORV.Service;

/// <summary>The pictures that a player can choose: every hero, and every option that is an avatar.</summary>
internal sealed class AvatarCatalogue
{
    /// <summary>The path below the service's address where the pictures are served.</summary>
    public const string ROUTE = "avatars";

    private const string EXTENSION = ".png";

    private readonly ContentIndex m_index;

    /// <summary>The id of each avatar's picture, by the avatar's key.</summary>
    private readonly Dictionary<string, int> m_pictures;

    public AvatarCatalogue(GameSession rules, ContentIndex index)
    {
        m_index = index;
        m_pictures = rules.GameSettings.UnlockableCombatants.Union(rules.PlayerCustomizationSettings.Options)
            .Select(rules.Loader.LoadAsset<TemplateObject>).OfType<IHasAvatarIcon>().Where(avatar => avatar.GetAvatarSpriteTID() != tid.NULL)
            .ToDictionary(avatar => avatar.GetAvatarKey(), avatar => avatar.GetAvatarSpriteTID());
    }

    public IReadOnlyCollection<string> Keys => m_pictures.Keys;

    /// <summary>Returns the address of a picture. Don't store it, because the service can have another address at the next start.</summary>
    public static string UrlOf(RestCall call, string key) => $"{call.Endpoint.Address}/{ROUTE}/{key}{EXTENSION}";

    /// <returns>Null if the catalogue has no such picture.</returns>
    public byte[]? ReadPicture(string fileName) =>
        m_pictures.TryGetValue(Path.GetFileNameWithoutExtension(fileName), out var picture) && m_index.PathOf(picture) is { } path
            ? m_index.ReadBytes(path + EXTENSION)
            : null;
}
