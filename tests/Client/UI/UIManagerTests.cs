using System.Reflection;

namespace MORV.Tests;

public sealed class UIManagerTests : BareScreens
{
    private const int PLAIN = 1, MODAL = 2, HIGH = 3, MANY = 4, TAB_A = 5, TAB_B = 6, ONCE = 7;

    private int m_made;

    public UIManagerTests() => UIManager.OnInstantiateUIScreen = Make;

    private static int Box => MessageBox.TID;

    [Fact]
    public void At_equal_priority_modal_screens_are_on_top_followed_by_the_newest()
    {
        Array.ForEach([HIGH, PLAIN, MODAL, MANY], id => Manager.OpenUI(id));

        Assert.Equal([HIGH, MODAL, MANY, PLAIN], Manager.OpenUIs.Select(screen => screen.TID));
        Assert.Equal([PLAIN, MANY, 0, MODAL, HIGH], Screens.Children.Select(child => child.Get<UIScreen>()?.TID ?? 0));
        Assert.Equal((HIGH, MODAL), (Manager.GetTopTID(), Manager.GetTopTID(200, false)));
        Assert.Equal((MANY, 0), (Manager.GetNextTID(MODAL), Manager.GetNextTID(PLAIN)));
    }

    [Fact]
    public void Only_a_screen_that_allows_it_is_created_twice_and_a_closed_one_is_reused()
    {
        Assert.Same(Manager.OpenUI(PLAIN), Manager.OpenUI(PLAIN));
        var first = Manager.OpenUI(MANY)!;
        var second = Manager.OpenUI(MANY);
        first.CloseSelf();

        Assert.NotSame(first, second);
        Assert.Same(first, Manager.OpenUI(MANY));
        Assert.Equal(3, m_made);
    }

    [Fact]
    public void Closing_an_exclusive_screen_brings_back_the_screens_that_it_displaced()
    {
        Manager.OpenUI(TAB_A);
        Manager.PushUI(TAB_B);
        Assert.Equal([TAB_B], Manager.OpenUIs.Select(screen => screen.TID));

        DeviceBackHelper.OnBackPressed();

        Assert.Equal([TAB_A], Manager.OpenUIs.Select(screen => screen.TID));
        Assert.False(Manager.CanPop());

        // A screen that displaced nothing brings nothing back, even if it is part of a scene and has no id.
        new SceneObject("Alone", Screens, withBox: true).Add<UIScreen>().CloseSelf();
        Manager.PushUI(PLAIN);
        Manager.PopUI();
        Assert.Equal([TAB_A], Manager.OpenUIs.Select(screen => screen.TID));
    }

    [Fact]
    public void A_forced_close_destroys_an_open_screen_at_once_and_a_cached_one_after_its_next_use()
    {
        var kept = Manager.OpenUI(MANY)!;
        var open = Manager.OpenUI(MANY)!;
        kept.CloseSelf();

        Manager.DestroyUI(MANY);
        Assert.Equal((true, false), (kept.Alive(), open.Alive()));

        Manager.OpenUI(MANY)!.CloseSelf();
        Assert.False(kept.Alive());
    }

    [Fact]
    public void Clearing_closes_all_screens_below_a_priority_and_the_overlay_and_empties_the_stack()
    {
        Manager.OnModalOverlayChanged += overlay => Said.Add(overlay is null ? "gone" : "placed");
        var once = Manager.OpenUI(ONCE);
        Array.ForEach([HIGH, MODAL], id => Manager.PushUI(id));
        Assert.Equal((true, false), (Manager.CanPop(Manager.GetUI(HIGH)), Manager.CanPop(Manager.GetUI(MODAL))));

        Manager.ClearUIs(200);

        Assert.Equal([HIGH], Manager.OpenUIs.Select(screen => screen.TID));
        Assert.Equal(["placed", "gone"], Said);
        Assert.False(once.Alive() || Manager.CanPop());
    }

    [Fact]
    public void A_text_field_has_the_keyboard_focus_until_something_covers_it()
    {
        Ui.Focus = TypeInto(Manager.OpenUI(HIGH)!);
        Manager.OpenUI(MODAL);
        Assert.NotNull(Ui.Focus);
        Manager.CloseUI(MODAL);

        Ui.Focus = TypeInto(Manager.OpenUI(PLAIN)!);
        Manager.OpenUI(MANY);
        Assert.NotNull(Ui.Focus);
        Manager.OpenUI(MODAL);
        Assert.Null(Ui.Focus);

        static SceneObject TypeInto(UIScreen screen) => new SceneObject("Field", screen.Owner, withBox: true).Add<TextField>().Owner;
    }

    [Fact]
    public void Prefilled_screens_are_created_a_few_at_a_time_and_never_opened()
    {
        UIScreen.OnStateChange += (state, _) => Said.Add($"{state}");
        Manager.CacheUI(Box, preInstanceCount: 5, maxPerFrame: 2);
        var counts = new List<int>();
        App.RunUntil(() =>
        {
            counts.Add(Manager.Owner.All<MessageBox>(inactiveToo: true).Count);
            return counts[^1] == 5;
        }, atMost: 600);

        Assert.Equal([0, 2, 4, 5], counts.Distinct());
        Assert.Empty(Said);
        Assert.NotNull(MessageBox.Open());
        Assert.Equal(0, m_made);
    }

    [Fact]
    public void A_screen_that_is_reopened_while_it_closes_is_open_at_once_and_closes_only_once()
    {
        UIManager.OnInstantiateUIScreen = null;
        UIScreen.OnStateChange += (state, _) => Said.Add($"{state}");
        var id = UISettings.Instance.LoadingScreenTIDs[0];
        var screen = Manager.OpenUI(id)!;
        screen.OnKill += Say("kill");
        Rest();
        screen.CloseSelf();
        Manager.OpenUI(id);
        Rest();
        screen.CloseSelf();
        Rest();
        Manager.OpenUI(id)!.CloseSelf(); // before its animation began

        Assert.Equal("Opening Open Closing Open Closing Closed kill Opening Closed", string.Join(' ', Said));
    }

    [Fact]
    public void The_loading_screen_is_taken_from_the_highest_group_that_has_one()
    {
        UIManager.OnInstantiateUIScreen = id => id == HIGH ? Make(id) : AssetFactory.Instance.InstantiateAsset(id)!.Get<UIScreen>();
        LoadingScreen.Add(5, HIGH);
        LoadingScreen.Show();
        Assert.Equal(HIGH, Manager.GetTopTID());

        LoadingScreen.Hide();
        LoadingScreen.Remove(5, HIGH);
        LoadingScreen.Show();
        Assert.Equal(UISettings.Instance.LoadingScreenTIDs, Manager.OpenUIs.Select(screen => screen.TID));
    }

    [Fact]
    public void A_loading_overlay_within_a_panel_has_keys_of_its_own_and_can_cover_the_window_afterwards()
    {
        UIManager.OnInstantiateUIScreen = null;
        var part = new SceneObject("Part", Screens, withBox: true);
        LoadingOverlay.Push(modal: true, part, "A");
        LoadingOverlay.Pop("A");
        Assert.NotNull(part.GetBelow<UIScreen>());
        Assert.False(LoadingOverlay.IsShown);

        part.IsActive = false;
        LoadingOverlay.Push("B");
        LoadingOverlay.Pop(part, "A");

        Assert.True(LoadingOverlay.IsShown);
        Assert.Equal("System", Assert.Single(Manager.OpenUIs).Owner.Parent!.Tag);
    }

    [Fact]
    public void A_loading_overlay_whose_wait_ended_while_its_panel_was_hidden_is_never_shown()
    {
        UIManager.OnInstantiateUIScreen = null;
        var part = new SceneObject("Part", Screens, withBox: true) { IsActive = false };
        LoadingOverlay.Push(modal: true, part, "A");
        LoadingOverlay.Pop(part, "A");

        part.IsActive = true;

        Assert.Empty(Manager.OpenUIs);
    }

    [Fact]
    public void A_renderer_is_hidden_while_an_overlay_covers_it()
    {
        var root = new SceneObject("Root") { IsActive = false };
        root.Add<Canvas>().Order = 5;
        root.IsActive = true;
        var children = root.Children.Count; // the canvas has a camera
        var screen = new SceneObject("Screen", root);
        var overlay = new SceneObject("Overlay", root);
        var sparks = new SceneObject("Sparks", screen).Add<WorldSprite>();
        sparks.Owner.Add<AutoHideUnderModal>();

        overlay.Add<AutoHideOverlay>();
        Assert.Equal(50200 + 100 * children, AutoHideOverlay.HighestOverlay);
        Assert.False(sparks.Enabled);

        overlay.SiblingIndex = 0;
        App.Run(0.1f);
        Assert.True(sparks.Enabled);
    }

    [Fact]
    public void Blockers_of_one_kind_are_counted_and_never_fall_below_zero()
    {
        BlockHomeUIPopUps.IsBlocking = false;
        var first = Screens.Add<BlockHomeUIPopUps>();
        var second = Screens.Add<BlockHomeUIPopUps>();
        first.Enabled = false;
        Assert.Equal((true, false), (BlockHomeUIPopUps.IsBlocking, BlockOfferManagerPopUps.IsBlocking));

        second.Enabled = false;
        Assert.False(BlockHomeUIPopUps.IsBlocking);
    }

    [Fact]
    public void The_settings_file_is_read_line_by_line()
    {
        var settings = new UISettings();
        settings.Load(_ => "4\nui.Hint = a=b\n\nHint=c=d\nBare\n1\n2\nscreens/UI/MessageBox\n12,,0,34");
        var table = new Dictionary<string, string>();
        settings.PopulateDictionary(table);

        Assert.Equal([12, 34], settings.LoadingScreenTIDs);
        Assert.Equal(("c=d", "", $"{Box}", 5), (table["ui.Hint"], table["ui.Bare"], table["ui.MessageBoxTID"], table.Count));
        Assert.Throws<FormatException>(() => settings.Load(_ => "0\n7\nscreens/none"));
        Assert.Equal((7, false), (settings.LoadingOverlayModalTID, settings.IsValid));
    }

    /// <summary>Creates a screen as a layout would.</summary>
    private UIScreen Make(int id)
    {
        m_made++;
        var tag = id is TAB_A or TAB_B ? "Tab" : "Untagged";
        var screen = new SceneObject($"Screen {id}", withBox: true) { IsActive = false, Tag = tag }.Add<UIScreen>();
        (string Field, object Value)[] values =
        [
            ("m_priority", id == HIGH ? 200f : 100f), ("m_modalTID", id == MODAL ? TestContent.Id("screens/UI/Scrim") : 0),
            ("m_allowMultiple", id == MANY), ("m_exclusive", id is TAB_A or TAB_B), ("m_destroyOnClose", id == ONCE),
        ];
        foreach (var (field, value) in values)
            typeof(UIScreen).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(screen, value);
        return screen;
    }
}
