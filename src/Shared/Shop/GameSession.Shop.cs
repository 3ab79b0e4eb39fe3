namespace MORV.Shared;

/// <summary>The player's shop data. Responses always replace it as a whole.</summary>
public sealed partial class GameSession
{
    public event Action? OnStoreDataUpdated;

    public StoreSaveData StoreSaveData => Container<StoreSaveData>();
    public AdsSaveData AdsSaveData => Container<AdsSaveData>();
    public ShopGeneralSettings ShopSettings => Settings<ShopGeneralSettings>(ShopGeneralSettings.DefaultTID);

    public DateTime NextOfferCheckTime
    {
        get => StoreSaveData.NextOfferCheckTime;
        set => StoreSaveData.NextOfferCheckTime = value;
    }

    public void StoreDataUpdated() => Raise(OnStoreDataUpdated);

    public void UpdateStoreData(StoreSaveData? saveData)
    {
        if (saveData is null)
            return;
        AddSaveData(saveData);
        StoreDataUpdated();
    }

    public void UpdateAdData(AdsSaveData? ads)
    {
        if (ads is not null)
            AddSaveData(ads);
    }
}
