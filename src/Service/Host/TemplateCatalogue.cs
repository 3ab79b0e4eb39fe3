using System.Collections.Concurrent;
using Platform.GameDataSheet;

namespace MORV.Service;

/// <summary>The templates that the service uses. Players in the same segments share them.</summary>
internal sealed class TemplateCatalogue
{
    private readonly ContentLibrary m_authored;
    private readonly Lazy<GameDataSheetManager> m_sheets;
    private readonly Lazy<AvatarCatalogue> m_avatars;
    private readonly Lazy<NewsCatalogue> m_news;
    private readonly ConcurrentDictionary<string, AssetLoader> m_loaders = [];

    /// <param name="publishedSheets">The data file that clients download to replace their own; null if there is none.</param>
    public TemplateCatalogue(ContentLibrary authored, string? publishedSheets)
    {
        m_authored = authored;
        m_sheets = new(() => ReadSheets(publishedSheets));
        m_avatars = new(() => new(NewSession(new(), [], DateTime.UnixEpoch, seed: 0), authored.Index));
        m_news = new(() => new(authored));
    }

    /// <summary>The templates for players in no segment, and for everything that players share.</summary>
    public AssetLoader Loader => LoaderFor([]);

    public AvatarCatalogue Avatars => m_avatars.Value;

    public NewsCatalogue News => m_news.Value;

    /// <summary>Creates a session without containers.</summary>
    /// <param name="utcNow">The session's time, which doesn't change.</param>
    public GameSession NewSession(Account account, IReadOnlyList<string> segments, DateTime utcNow, int seed)
    {
        var session = new GameSession(LoaderFor(segments), ServiceClock.StoppedAt(utcNow)) { RNG = new(seed) };
        session.Identity.PlayerHandleID = account.PlayerID;
        session.Identity.Segments = segments;
        var switches = FeatureSwitches.NewPollAnswer();
        session.EnablePvPService(switches.PvPEnabled);
        session.CMAControlledFeatures.EnableServices(switches);
        return session;
    }

    /// <summary>Sets up a player and runs a fight, without storing anything, so that the code for the first calls is already compiled.</summary>
    public void WarmUp(DateTime utcNow)
    {
        SerializerBridge.Copy(PlayerSetUp.Prepare(new(NewSession(new(), [], utcNow, seed: 0))));
        Fight(NewSession(new(), [], utcNow, seed: 0));
    }

    /// <summary>Simulates a fight between two generated teams.</summary>
    private static void Fight(GameSession rules)
    {
        rules.TeamsSaveData.UpdateSeed(1);
        var teams = new TeamMaker(rules);
        var random = new StableRandom();
        var strength = TeamMakerSettings.MAX_STRENGTH / 2;
        var setUp = CombatPhaseInitInfo.CreatePvPInitInfo(rules, null, teams.Make(strength, random.For(1)), opponentIndex: 0, inventoryIDs: null);
        setUp.PlayerTeam = teams.Make(strength, random.For(2));
        CombatSimulator.StartSimulation(setUp, null, rules);
    }

    private AssetLoader LoaderFor(IReadOnlyList<string> segments) => m_loaders.GetOrAdd(string.Join('\n', segments), _ =>
    {
        var sheets = m_sheets.Value;
        return new(sheets.ChangedTIDs(segments).Any() ? new SegmentTemplates(m_authored, sheets, segments) : m_authored);
    });

    private GameDataSheetManager ReadSheets(string? published)
    {
        var text = published is null ? m_authored.Index.ReadText(SegmentDataAsset.FILE_PATH)
            : File.Exists(published) ? File.ReadAllText(published)
            : null;
        SerializerBridge.TryFromJson(text, out SegmentDataAsset? data);
        return new(m_authored.Get<SheetTemplate>(SheetTemplate.FACTORY_FILE_PATH), data);
    }
}
