namespace MORV.Client;

/// <summary>Tells what a dungeon is about. Which screen does so the dungeon says.</summary>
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

    private void OnCloseClicked() => CloseUI();
}
