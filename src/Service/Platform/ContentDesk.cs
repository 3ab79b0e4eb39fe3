using Microsoft.AspNetCore.Http;
using Platform.GameDataSheet;

namespace MORV.Service;

/// <summary>Serves files: the probe, and what lies in the folder <c>published</c> (versions, data sheets, pictures).</summary>
internal sealed class ContentDesk(string dataFolder)
{
    public const string FOLDER = "published";
    public const string VERSION_FILE = "versions.txt";

    private readonly string m_folder = Path.GetFullPath(Path.Combine(dataFolder, FOLDER)) + Path.DirectorySeparatorChar;

    /// <summary>The data file that the version file's first line names: "VERSION RELEASE SHEETS". Null: it names none.</summary>
    public string? FindDataSheets()
    {
        var versions = Path.Combine(m_folder, VERSION_FILE);
        var line = File.Exists(versions) ? File.ReadLines(versions).FirstOrDefault() : null;
        return line?.Split([' ', '/'], StringSplitOptions.RemoveEmptyEntries) is [_, var release, var sheets, ..]
            ? Path.Combine(m_folder, release == "r0" ? "" : release, sheets, SegmentDataAsset.FILE_NAME)
            : null;
    }

    public async Task Answer(string[] path, HttpContext context)
    {
        var response = context.Response;
        if (path is [ServiceRoutes.PROBE_FILE])
        {
            await response.WriteAsync(ServiceRoutes.PROBE_MARKER);
            return;
        }

        var file = new FileInfo(Path.Combine([m_folder, .. path]));
        if (!file.FullName.StartsWith(m_folder, StringComparison.Ordinal) || !file.Exists)
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        // The header knows whole seconds only: a file of the same second may be newer than the copy.
        if (file.LastWriteTimeUtc < context.Request.GetTypedHeaders().IfModifiedSince)
        {
            response.StatusCode = StatusCodes.Status304NotModified;
            return;
        }
        response.ContentLength = file.Length;
        await response.SendFileAsync(file.FullName);
    }
}
