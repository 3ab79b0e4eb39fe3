using SQLite;

namespace MORV.Service;

/// <summary>The device to whose data folder this store belongs. The device's id is kept in a file of that folder, which can get lost.</summary>
[Table("own_device")]
internal sealed class OwnDevice
{
    /// <summary>Stands in for the hash if the store already had several devices when it began to remember its own.</summary>
    public const string UNKNOWN = "?";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(OwnDevice));

    /// <summary>Always 0: the table has a single row.</summary>
    [PrimaryKey]
    public int Row { get; set; }

    public string DeviceHash { get; set; } = "";
    public int Starts { get; set; }

    /// <summary>
    /// Whether this device owns the data folder, which then has a file with its id. Another installation could claim the folder only by
    /// writing to that file.
    /// </summary>
    public static bool Is(string deviceID, string serviceFolder)
    {
        var file = Path.Combine(serviceFolder, "..", SaveReport.DEVICE_ID_FILE);
        return File.Exists(file) && Secrets.AreEqual(File.ReadAllText(file).Trim(), deviceID);
    }

    /// <summary>Notes that the game has started. If its device has a new id, the old id's accounts move to it. Always writes to the store.</summary>
    /// <param name="hasPlayed">Whether something in the folder shows that somebody has played here before.</param>
    /// <exception cref="SaveFaultException">The store doesn't know that earlier player, so a login would start a new game in their place.</exception>
    public static void RecordStart(SQLiteConnection database, Accounts accounts, string deviceID, bool hasPlayed)
    {
        var hash = Secrets.Hash(deviceID);
        var own = database.Find<OwnDevice>(0) ?? new();
        if (accounts.OfDevice(hash).Count == 0)
        {
            if (own.DeviceHash == UNKNOWN || (hasPlayed && accounts.IsEmpty))
                throw new SaveFaultException(SaveFault.Missing, "The store doesn't know the player of this folder.");
            if (accounts.MoveDevice(own.DeviceHash, hash))
                sm_log.Warning("The device's id was lost or damaged. Its accounts now belong to the new one.");
        }

        own.DeviceHash = hash;
        own.Starts++;
        database.InsertOrReplace(own);
    }
}
