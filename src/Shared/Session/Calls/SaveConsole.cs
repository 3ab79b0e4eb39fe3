namespace MORV.Shared;

/// <summary>Makes the service load a template.</summary>
public sealed record CSRLoadAssetRequestMessage(int TemplateID);

public sealed class CSRLoadAssetResponseMessage : PlayerDataResponseMessage
{
    public bool Success { get; set; }
}

/// <summary>The result of filling a save with test data.</summary>
public sealed class CSRFillSaveDataResponse : InventoryModifyingResponseMessage
{
    /// <summary>The sizes in bytes, by the containers' names.</summary>
    public Dictionary<string, float> SizeCollection { get; set; } = [];
}

/// <summary>Replaces the player's containers with others.</summary>
public sealed class CSRImportSaveDataRequestMessage : PlayerDataResponseMessage
{
    public List<VersionedSaveData> SaveDatas = [];
}

public sealed class CSRExportSaveDataResponseMessage : PlayerDataResponseMessage
{
    public List<VersionedSaveData> SaveDatas = [];
}
