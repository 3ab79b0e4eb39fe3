namespace MORV.Shared;

/// <summary>Why the service can't read or write the save. It is sent by name.</summary>
public enum SaveFault
{
    None,
    DiskFull,
    FolderNotWritable,

    /// <summary>Another instance of the game has the save open.</summary>
    AlreadyRunning,

    Damaged,

    /// <summary>The game has been played with this folder before, but the database doesn't contain its player.</summary>
    Missing,

    /// <summary>The save is damaged or missing, but this game only uses the service of another one, whose player has to decide what to do.</summary>
    OwnerMustChoose,

    FromNewerGame,

    /// <summary>The save is undamaged, but the game can't process it because of a bug.</summary>
    NotUnderstood,
}
