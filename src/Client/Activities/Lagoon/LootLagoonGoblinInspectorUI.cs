namespace MORV.Client;

/// <summary>What one goblin sits on.</summary>
public sealed class LootLagoonGoblinInspectorUI : Component
{
    private const string INV_ITEM_UI_MARKER = "LootLagoonGoblinInspectorUI";

    private readonly DisplayInfoListVisual? m_rewardAnchor;
    private readonly Label? m_nameText;

    /// <param name="reward">Null: only whose it would be.</param>
    public void Initialize(EncounterCardTemplate? encounter, SKUAmount? reward)
    {
        m_nameText?.SetText(encounter?.Appearance?.Name);
        m_rewardAnchor?.Initialize(LootLagoonHelpers.GetDisplayInfo(reward) is { } info ? [info] : Array.Empty<DisplayInfo>(), INV_ITEM_UI_MARKER);
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
