namespace MORV.Client;

/// <summary>The parts of an entry that its screen hides.</summary>
[Flags]
public enum CharacterEntryUIElementsFlags
{
    None = 0,
    HideLevel = 1,
    HideShard = 2,
    HideAlerts = 4,
    HideHealth = 8,
    HideElement = 16,
}

public static class CharacterEntryUIElementsFlagsHelpers
{
    public static CharacterEntryUIElementsFlags FromBools(
        bool hideLevel, bool hideShards, bool hideAlerts, bool hideHealth, bool hideElement) =>
        FromFlagsWithExtras(CharacterEntryUIElementsFlags.None, hideLevel, hideShards, hideAlerts, hideHealth, hideElement);

    /// <summary>Parts that are already hidden stay hidden.</summary>
    public static CharacterEntryUIElementsFlags FromFlagsWithExtras(
        CharacterEntryUIElementsFlags startingFlags, bool hideLevel = false, bool hideShards = false, bool hideAlerts = false,
        bool hideHealth = false, bool hideElement = false) => startingFlags
        | (hideLevel ? CharacterEntryUIElementsFlags.HideLevel : 0)
        | (hideShards ? CharacterEntryUIElementsFlags.HideShard : 0)
        | (hideAlerts ? CharacterEntryUIElementsFlags.HideAlerts : 0)
        | (hideHealth ? CharacterEntryUIElementsFlags.HideHealth : 0)
        | (hideElement ? CharacterEntryUIElementsFlags.HideElement : 0);
}
