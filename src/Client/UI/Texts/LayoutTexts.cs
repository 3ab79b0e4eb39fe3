using Platform.Support;

namespace MORV.Client;

/// <summary>Lets layouts use the game's texts: <c>text="UI_CLOSE"</c> shows the text with that key.</summary>
public static class LayoutTexts
{
    public static void Register()
    {
        Layouts.AddValue(key => new LocalizationText(key));
        Layouts.AddValue(path => AssetFactory.Instance.LoadAsset<TextAnimation>(path));
        Layouts.AddValue(LanguagePanel.LanguageOption.Parse);
        Layouts.AddValue(MORVDailyRewardsManager.ErrorLocString.Parse);
        Layouts.AddValue(LinkDevicePrompt.ProviderPrompt.Parse);
        Layouts.AddValue(TieredSpenderUI.EntryData.Parse);
        Layouts.AddValue(CustomerSupportManagerV2.CustomFieldDefinition.Parse);
        Layouts.AddValue(BuildAnOfferBundleEntry.RaritySlotEntryData.Parse);
        Layouts.UseLabel<LocalizedText>();
    }
}
