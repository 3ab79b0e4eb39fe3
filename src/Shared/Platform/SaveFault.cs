namespace MORV.Shared;

/// <summary>Why the service can't read or write the save. It travels by name.</summary>
public enum SaveFault
{
    None,
    DiskFull,
    FolderNotWritable,

    /// <summary>Another game has the save open.</summary>
    AlreadyRunning,

    Damaged,

    /// <summary>Somebody has played in this folder, and the store knows nothing of them.</summary>
    Missing,

    /// <summary>Either of these two, for a game that only shares the service: the choice isn't its own.</summary>
    OwnerMustChoose,

    FromNewerGame,

    /// <summary>The save is as it was written, and this game fails at it: the mistake is the game's.</summary>
    NotUnderstood,
}
