namespace MORV.Shared;

/// <summary>Has the service load a template.</summary>
public sealed record CSRLoadAssetRequestMessage(int TemplateID);

public sealed class CSRLoadAssetResponseMessage : PlayerDataResponseMessage
{
    public bool Success { get; set; }
}

/// <summary>What a filled save comes to.</summary>
public sealed class CSRFillSaveDataResponse : InventoryModifyingResponseMessage
{
    /// <summary>In bytes, by the name of the container.</summary>
    public Dictionary<string, float> SizeCollection { get; set; } = [];
}

/// <summary>Containers to put in the place of the player's.</summary>
public sealed class CSRImportSaveDataRequestMessage : PlayerDataResponseMessage
{
    public List<VersionedSaveData> SaveDatas = [];
}

public sealed class CSRExportSaveDataResponseMessage : PlayerDataResponseMessage
{
    public List<VersionedSaveData> SaveDatas = [];
}
