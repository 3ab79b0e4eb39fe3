using SQLite;

namespace MORV.Service;

/// <summary>The device whose data folder this store lies in. Its id is kept in a file there, and a file can be lost.</summary>
[Table("own_device")]
internal sealed class OwnDevice
{
    /// <summary>In place of the hash: the store had several devices before it began to remember its own.</summary>
    public const string UNKNOWN = "?";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(OwnDevice));

    /// <summary>There is one row.</summary>
    [PrimaryKey]
    public int Row { get; set; }

    public string DeviceHash { get; set; } = "";
    public int Starts { get; set; }

    /// <summary>Only who can write into the game's data folder can make this true: a second installation can't.</summary>
    public static bool Is(string deviceID, string serviceFolder)
    {
        var file = Path.Combine(serviceFolder, "..", SaveReport.DEVICE_ID_FILE);
        return File.Exists(file) && Secrets.AreEqual(File.ReadAllText(file).Trim(), deviceID);
    }

    /// <summary>The game starts. If its id is a new one, the accounts of the old one become its own. It always writes.</summary>
    /// <param name="hasPlayed">Something in the folder shows an earlier player.</param>
    /// <exception cref="SaveFaultException">The login would begin a new game in that player's place.</exception>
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

        (own.DeviceHash, own.Starts) = (hash, own.Starts + 1);
        database.InsertOrReplace(own);
    }
}
