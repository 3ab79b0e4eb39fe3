namespace MORV.Tests;

/// <summary>A player who has just started the game on the real content, without a service in between.</summary>
public sealed class TestPlayer
{
    private TestPlayer(ITemplateSource templates, int seed)
    {
        Session = new GameSession(new AssetLoader(templates), Clock) { RNG = new RNGContainer(seed) };
        PlayerSetUp.Prepare(new PlayerChanges(Session));
        Changes = new PlayerChanges(Session);
    }

    public TestClock Clock { get; } = new();
    public GameSession Session { get; }

    /// <summary>
    /// Changes the player as the service would. Its response contains all changes since the start, or since the last
    /// <see cref="NextCall"/>.
    /// </summary>
    public PlayerChanges Changes { get; private set; }

    /// <param name="templates">Usually <see cref="TestTemplates"/> in front of the real content.</param>
    public static TestPlayer New(ITemplateSource? templates = null, int seed = 1) => new(templates ?? TestContent.Library, seed);

    public PlayerChanges NextCall() => Changes = new PlayerChanges(Session);

    public TestPlayer Give(string sku, int amount = 1)
    {
        Changes.Grant([new SKUAmount(sku, amount)], AccountingHelpers.CSR_AWARD_SKU);
        return this;
    }

    /// <summary>Returns the session of a game that loads this player now.</summary>
    public GameSession LoadCopy()
    {
        var copy = new GameSession(Session.Loader, Clock);
        copy.LoadSaveDatas(SerializerBridge.Copy(new InitPlayerDataResponseMessage { SaveDatas = [.. Session.AllSaveDatas] })
            .SaveDatas);
        return copy;
    }
}
