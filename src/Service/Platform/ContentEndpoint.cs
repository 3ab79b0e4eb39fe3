using Microsoft.AspNetCore.Http;
using Platform.GameDataSheet;

namespace MORV.Service;

/// <summary>Serves files: the probe, and everything in the folder <c>published</c> (versions, updates, data sheets, pictures).</summary>
internal sealed class ContentEndpoint
{
    public const string FOLDER = "published";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ContentEndpoint));

    private readonly string m_dataFolder;
    private readonly string m_folder;

    /// <summary>The root bundle of the release that the service uses; null if it uses the shipped content.</summary>
    private readonly string? m_rootInForce;

    /// <summary>Chooses the release that the first line of the version file names: "VERSION RELEASE SHEETS".</summary>
    public ContentEndpoint(string dataFolder, ContentLibrary shipped)
    {
        m_dataFolder = dataFolder;
        m_folder = Path.GetFullPath(Path.Combine(dataFolder, FOLDER)) + Path.DirectorySeparatorChar;
        var versions = Path.Combine(m_folder, BundleNames.VERSION_FILE);
        var line = File.Exists(versions) ? File.ReadLines(versions).FirstOrDefault() : null;
        var fields = line?.Split([' ', '/'], StringSplitOptions.RemoveEmptyEntries) ?? [];
        var release = fields is [_, var name and not "r0", ..] && BundleNames.IsSafeName(name) ? name : "";

        DataSheets = fields is [_, _, var sheets, ..] ? Path.Combine(m_folder, release, sheets, SegmentDataAsset.FILE_NAME) : null;
        Content = shipped;
        var root = Path.Combine(m_folder, release, BundleNames.ROOT_BUNDLE);
        if (release.Length > 0 && File.Exists(root) && OpenRelease(release, shipped.Index) is { } updated)
        {
            Content = new(updated);
            m_rootInForce = root;
        }
    }

    /// <summary>The shipped content, including the published update if there is a matching one.</summary>
    public ContentLibrary Content { get; }

    /// <summary>The data file that clients download to replace their own; null if there is none.</summary>
    public string? DataSheets { get; }

    public async Task Answer(string[] path, HttpContext context)
    {
        var response = context.Response;
        if (path is [ServiceRoutes.PROBE_FILE])
        {
            await response.WriteAsync(ServiceRoutes.PROBE_MARKER);
            return;
        }

        // Without a published version file, only the version that comes with this service is supported.
        if (path is [BundleNames.VERSION_FILE] && !File.Exists(Path.Combine(m_folder, BundleNames.VERSION_FILE)))
        {
            await response.WriteAsync(Engine.Device.EngineVersion);
            return;
        }

        var file = new FileInfo(Path.Combine([m_folder, .. path]));

        // A game must not use other rules than the service, so no other release than the service's own is served.
        var isWithheld = file.Name == BundleNames.ROOT_BUNDLE && file.FullName != m_rootInForce;

        // The game has looked for links at its start. One in an update that was unpacked since then could lead to the player's own files.
        var isInside = file.FullName.StartsWith(m_folder, StringComparison.Ordinal) && PrivateFolder.FindSpecialFile(m_dataFolder) is null;
        if (!isInside || !file.Exists || isWithheld)
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        // The header is only accurate to the second, so a file with the same time may be newer than the client's copy.
        if (file.LastWriteTimeUtc < context.Request.GetTypedHeaders().IfModifiedSince)
        {
            response.StatusCode = StatusCodes.Status304NotModified;
            return;
        }
        response.ContentLength = file.Length;
        await response.SendFileAsync(file.FullName);
    }

    private ContentIndex? OpenRelease(string name, ContentIndex shipped)
    {
        try
        {
            var updated = Release.Open(Path.Combine(m_folder, name), shipped);
            if (updated is null)
                sm_log.Warning($"The release {name} is ignored, because it was made for other content.");
            return updated;
        }
        catch (Exception fault) when (ManifestFormat.IsDamage(fault) || fault is UnauthorizedAccessException)
        {
            sm_log.Warning($"The release {name} is ignored", fault);
            return null;
        }
    }
}
