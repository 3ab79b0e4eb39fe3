namespace MORV.Client;

/// <summary>A screen that explains a dungeon. The dungeon's template says which screen is used.</summary>
public abstract class DungeonInfoUI : Component
{
    public static DungeonInfoUI? OpenUI(DungeonTemplate template)
    {
        var screen = UIManager.OpenTracked<DungeonInfoUI>(template.DungeonInfoUITID);
        screen?.Initialize(template);
        return screen;
    }

    public abstract void Initialize(DungeonTemplate template);

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    private void OnCloseClicked() => CloseUI();
}
