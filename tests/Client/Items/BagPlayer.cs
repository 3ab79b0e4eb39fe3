namespace MORV.Tests;

/// <summary>A player at the hub with things in the bag. Items are named by their files: "gear/rare/tollgate-knife".</summary>
public sealed class BagPlayer
{
    private readonly GameRig m_game;

    public BagPlayer(GameRig game, params string[] items)
    {
        m_game = game;
        game.Arrange(call => Array.ForEach(items, item => call.Changes.Give(Template(item).ProductID)));
        game.Enter(new HomePhase());
    }

    public static InventoryItemTemplate Template(string path) => TestContent.Library.Get<InventoryItemTemplate>(path);

    /// <summary>Returns some items from all parts of a folder.</summary>
    public static string[] Assorted(string folder, int count)
    {
        var all = TestContent.Library.All<InventoryItemTemplate>(folder)
            .Where(item => item.ProductID != "" && item.GetInventoryLimit() > 0).ToList();
        return [.. Enumerable.Range(0, count).Select(index => all[index * 37 % all.Count].ContentPath!)];
    }

    public ItemSaveData? Item(string path) =>
        m_game.Session.ItemSaveDatas.FirstOrDefault(item => item.ItemTID == TestContent.Id(path));

    /// <summary>Goes to a hero's gear, and clicks a slot, which opens the bag.</summary>
    public BagPlayer OpenGear(int slot = 0, string hero = "pip-cinderbrush") =>
        OpenSheet(CharacterSheetPanel.GEAR_TAB_NAME, hero).Click($"gearPage/slot{slot}");

    /// <summary>Goes to a hero's skills, and clicks the first die of the first one, which opens the bag.</summary>
    public BagPlayer OpenDice(string hero = "pip-cinderbrush") => OpenSheet(CharacterSheetPanel.SKILLS_TAB_NAME, hero).Click("skillsPage/slot-0-0");

    public BagPlayer OpenSheet(string tab, string hero = "pip-cinderbrush")
    {
        ShowSheet(CharacterLibraryUI.OpenUI(m_game.Session.Hero(hero).InventoryID)!, tab);
        m_game.Rest();
        return this;
    }

    public static void ShowSheet(CharacterLibraryUI library, string tab)
    {
        library.OpenSheet();
        library.Owner.All<CharacterSheetPanel>().Single().Initialize(tab);
    }

    public BagPlayer CloseHeroes()
    {
        UIManager.CloseUI(UIManager.Instance.GetUI<CharacterLibraryUI>());
        m_game.Rest();
        return this;
    }

    public BagPlayer Click(params string[] paths)
    {
        m_game.Click(paths);
        return this;
    }

    /// <summary>Confirms the message box for what was clicked.</summary>
    public void Agree()
    {
        m_game.Click("MessageBox/confirm");
        m_game.Settle();
        m_game.App.Run(0.7f);
    }
}
