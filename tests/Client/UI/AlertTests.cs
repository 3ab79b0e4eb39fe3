namespace MORV.Tests;

public sealed class AlertTests : BareScreens
{
    private const string LEVEL = "CombatantCanLevel", UNLOCK = "CombatantCanUnlock";

    private bool m_isGateOpen = true;

    [Fact]
    public void A_derived_alert_class_replaces_its_base_and_a_broken_or_repeated_one_is_skipped()
    {
        Start([.. AlertHandler.MostDerived([typeof(Level), typeof(Broken), typeof(FinerLevel), typeof(Unlock), typeof(OtherUnlock)])]);

        Assert.IsType<FinerLevel>(AlertDispatcher.GetAlertHandler(LEVEL));
        Assert.IsType<Unlock>(AlertDispatcher.GetAlertHandler(UNLOCK));
        Assert.Null(AlertDispatcher.GetAlertHandlerName(typeof(Broken)));
    }

    [Fact]
    public void Alerts_stay_enabled_once_their_requirement_was_met_until_the_next_reset()
    {
        m_isGateOpen = false;
        Start(typeof(Level));
        Set(LEVEL, "maud", true);
        Assert.False(AlertDispatcher.IsAlertActive(LEVEL, "maud"));

        m_isGateOpen = true;
        Assert.True(AlertDispatcher.IsAlertActive(LEVEL, "maud"));
        m_isGateOpen = false;
        Assert.True(AlertDispatcher.IsAlertActive(LEVEL, "maud"));

        AlertDispatcher.Reset();
        Assert.False(AlertDispatcher.IsAlertActive(LEVEL, "maud"));
    }

    [Fact]
    public void A_badge_follows_its_own_key_in_its_enabled_groups_and_marks_only_those_as_viewed()
    {
        var badge = PlaceBadge();
        badge.SetOptionalData("maud");
        Set(LEVEL, "ivo", true);
        Assert.False(IsLit());

        Set(UNLOCK, "maud", true);
        Assert.True(IsLit());

        badge.SetGroupActive((int)CharacterEntry.AlertGroupID.Locked, false);
        Set(LEVEL, "maud", true);
        badge.MarkActiveAlertsViewed();
        Assert.False(IsLit());
        Assert.True(badge.IsAlertActive(UNLOCK));

        badge.SetOptionalData("ivo");
        Assert.True(IsLit());
    }

    [Fact]
    public void A_disabled_badge_forgets_its_key_and_leaves_no_listener_behind()
    {
        var badge = PlaceBadge();
        badge.SetGroupActive((int)CharacterEntry.AlertGroupID.Locked, false);
        badge.SetOptionalData("maud");
        Set(LEVEL, "maud", true);

        badge.Enabled = false;
        Assert.False(IsLit());
        Assert.All([LEVEL, UNLOCK], name => Assert.False(((Keyed)AlertDispatcher.GetAlertHandler(name)!).IsListenedTo));

        badge.Enabled = true;
        Assert.False(IsLit());
    }

    [Fact]
    public void A_layout_cannot_name_an_alert_that_has_no_handler() => Assert.Null(AlertItem.Group.Parse("Mine: AnyUnseenCart"));

    private static bool IsLit() => UiDriver.Find<Image>("m_alertItem/seal").IsLive;

    private static void Set(string name, string key, bool on) => ((Keyed)AlertDispatcher.GetAlertHandler(name)!).SetAlertActive(key, on);

    private void Start(params List<Type> handlers) => AlertDispatcher.Initialize(() => m_isGateOpen, () => handlers);

    private AlertItem PlaceBadge()
    {
        Start(typeof(Level), typeof(Unlock));
        return Place<CharacterEntry>("screens/Heroes/LibraryCard").Owner.GetBelow<AlertItem>()!;
    }

    private abstract class Keyed(string name) : MappedAlertHandlerT<string>
    {
        public override string AlertName => name;

        public bool IsListenedTo => DataToListeners.Values.Any(listeners => listeners is not null);
    }

    private class Level() : Keyed(LEVEL);

    private sealed class FinerLevel : Level;

    private sealed class Unlock() : Keyed(UNLOCK);

    private sealed class OtherUnlock() : Keyed(UNLOCK);

    private sealed class Broken() : Keyed(nameof(Broken))
    {
        public override void Initialize() => throw new InvalidOperationException();
    }
}
