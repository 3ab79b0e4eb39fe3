namespace MORV.Tests;

/// <summary>The hub with the developer's console open.</summary>
internal abstract class ConsoleShot : IShot
{
    public bool IsMetInPlay => false;

    protected virtual string Line => "";

    public virtual void Show(GameRig game)
    {
        DeveloperConsole.Install();
        CSRManager.VerifyCreate();
        game.Enter(new HomePhase());
        CSRManager.Instance.ShowCSRMenu();
        game.App.Run(0.2f);
        CSRManager.Instance.CsrMenu!.Find("m_inputField")!.Get<TextField>()!.Text = Line;
        game.App.Run(0.2f);
    }
}

internal sealed class ConsoleCommandsShot : ConsoleShot;

internal sealed class ConsoleCategoriesShot : ConsoleShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        if (CSRManager.Instance.CsrMenu!.Find("m_tabsDropdown")?.Get<DropDown>() is { } tabs)
            tabs.Chosen = 2;
        else
            UiDriver.Click("m_categoriesTab");
        game.App.Run(0.2f);
    }
}

internal sealed class ConsoleChoiceShot : ConsoleShot
{
    protected override string Line => $"EquipDie maud {GameManager.Session.ItemSaveDatas[0].InventoryID} 1 ";
}

internal sealed class ConsoleSliderShot : ConsoleShot
{
    protected override string Line => "AddItems epic/odd-helm 25";
}

internal sealed class ConsoleSwitchShot : ConsoleShot
{
    protected override string Line => "MuteMusic ";
}

internal sealed class ConsoleLogShot : ConsoleShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        var console = CSRManager.Instance.CsrMenu!.Get<CSRCommandsView>()!;
        foreach (var line in (string[])["SystemInfo", "Help Set", "SetTimeScale fast", "SetLocale"])
            console.SubmitInput(line);
        game.App.Run(0.3f);
    }
}

internal sealed class ConsoleButtonShot : IShot
{
    public bool IsMetInPlay => false;

    public void Show(GameRig game)
    {
        DeveloperConsole.Install();
        CSRManager.VerifyCreate();
        game.Enter(new HomePhase());
    }
}

internal sealed class GreenScreenShot : IShot
{
    public bool IsMetInPlay => false;

    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        CombatantGreenScreenUI.OpenUI(TestContent.Id("heroes/maud-lanternhand"), new(0, 1, 0));
        game.App.Run(1);
    }
}

/// <summary>A long list of values to choose from.</summary>
internal sealed class ConsoleListShot : ConsoleShot
{
    protected override string Line => "PrintItem ";

    public override void Show(GameRig game)
    {
        base.Show(game);
        UiDriver.Click("m_parameterDropdown");
        game.App.Run(0.2f);
    }
}
