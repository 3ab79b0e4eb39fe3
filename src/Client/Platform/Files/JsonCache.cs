using System.Text;
using Newtonsoft.Json;

namespace Platform.Utility;

/// <summary>The files for small records of an account. Their names consist of a prefix, the contact id and ".json".</summary>
public static class JsonCache
{
    public const string JSON_EXT = ".json";

    /// <summary>The prefixes of all records. They are needed to find an account's files, because only the complete name identifies them.</summary>
    private static readonly string[] sm_prefixes =
    [
        LoginData.PREFIX, LTVData.PREFIX, MonetizationData.PREFIX, EventCounts.PREFIX, LogNetworkReactor.PREFIX, DailyNews.NewsListing.PREFIX,
        Achievements.AchievementRepository.PREFIX, Reporting.Queue.PREFIX,
    ];

    /// <summary>Deletes the files of an account. Records in memory are kept.</summary>
    public static void WipeStorage(string cid)
    {
        foreach (var file in sm_prefixes.Select(prefix => FileFromCID(prefix, cid)).OfType<string>())
            SafeFile.Delete(file);
    }

    /// <returns>Null if this can't be a contact id, because it must not become part of a path.</returns>
    public static string? FileFromCID(string prefix, string cid)
    {
        if (!sm_prefixes.Contains(prefix))
            throw new ArgumentException($"{prefix} isn't listed in {nameof(JsonCache)}: its files wouldn't be deleted with their account.");
        return IsSafeID(cid) ? Path.Combine(OS.GetStableFilesDirectory(), prefix + cid + JSON_EXT) : null;
    }

    /// <summary>Whether an id from a service is safe to use in a file name.</summary>
    public static bool IsSafeID(string id) =>
        id.Length > 0 && id.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_');
}

/// <summary>Reads and writes the records of one class. <see cref="GetFromCID"/> only reads the file of a record that isn't cached.</summary>
public static class JsonCache<T> where T : class, new()
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(JsonCache));
    private static readonly Dictionary<string, T?> sm_cache = [];

    static JsonCache() => AppStatics.OnReset(sm_cache.Clear);

    public static T? GetFromCID(string prefix, string cid) =>
        sm_cache.TryGetValue(prefix + cid, out var known) ? known : LoadFromStorage(prefix, cid);

    /// <summary>Reads the record from its file, even if it is cached.</summary>
    /// <returns>Null if there is no file. If it can't be read, a record with default values.</returns>
    public static T? LoadFromStorage(string prefix, string cid)
    {
        if (JsonCache.FileFromCID(prefix, cid) is not { } file || !File.Exists(file))
            return null;
        try
        {
            return sm_cache[prefix + cid] = SafeFile.Read(file) is { } bytes
                ? PlainJson.Read<T>(Encoding.UTF8.GetString(bytes))
                : new();
        }
        catch (JsonException fault)
        {
            sm_log.Warning($"{Path.GetFileName(file)} can't be read, so the defaults are used", fault);
            return sm_cache[prefix + cid] = new();
        }
    }

    public static bool SaveToStorage(T record, string prefix, string cid)
    {
        if (JsonCache.FileFromCID(prefix, cid) is not { } file
            || !SafeFile.Write(file, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(record))))
            return false;
        sm_cache[prefix + cid] = record;
        return true;
    }

    public static bool Delete(string prefix, string cid)
    {
        sm_cache.Remove(prefix + cid);
        return JsonCache.FileFromCID(prefix, cid) is { } file && SafeFile.Delete(file);
    }
}
