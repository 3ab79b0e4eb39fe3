using static MORV.Client.FirstRun.FirstRunType;

namespace MORV.Tests;

public sealed class SettingsTests : IDisposable
{
    private readonly GameRig m_game = new(logIn: false);

    public interface IScales : ICoreManager;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void All_settings_exist_in_the_content()
    {
        Assert.True(GameManager.VerifySettings);
        Assert.True(ApplicationSettings.Instance.ValidateSettings());
    }

    [Fact]
    public void A_value_is_found_by_its_full_key_and_can_be_changed_only_if_its_group_allows_it()
    {
        var settings = ApplicationSettings.Instance;
        settings.Reload([typeof(BaseSettings), typeof(Kitchen)]);

        settings.SetValue("proj.kitchen.Heat", 1.5f);
        settings.SetValue("proj.PackageName", "other");

        Assert.Equal(1.5f, settings.GetValue<float>("proj.kitchen.Heat"));
        Assert.Equal(("morv", null, null), (settings["proj.PackageName"], settings["nobody.Heat"], settings["proj"]));
        Assert.Equal(DeviceIDStrategy.PerInstall, settings.GetValue<DeviceIDStrategy>("proj.DeviceIDStrategy"));
        Assert.Throws<FormatException>(() => settings.GetValue<bool>("proj.Missing"));
    }

    [Theory]
    [InlineData(null, "False")]
    [InlineData("proj.AllowScreenTimeout = a=b \r\n", "a=b")]
    [InlineData("AllowScreenTimeout=1\nAllowScreenTimeout", "")]
    [InlineData(" AllowScreenTimeout=1", "1")]
    [InlineData(" proj.AllowScreenTimeout=1", "False")] // the prefix only counts at the beginning of the line
    public void A_line_of_the_base_settings_replaces_the_default(string? text, string value)
    {
        var group = new BaseSettings();
        group.Load(text);
        Assert.Equal((true, value), (group.IsValid, group["AllowScreenTimeout"]));
    }

    [Theory]
    [InlineData("", FirstLaunchAfterInstall)]
    [InlineData("0.9", FirstLaunchAfterUpdate)]
    [InlineData("1.0", NotFirstLaunch)]
    public void The_launch_type_stays_the_same_during_the_whole_launch(string lastVersion, FirstRun.FirstRunType kind)
    {
        Preferences.SetText("FirstRun", lastVersion);

        Assert.Equal((kind, kind), (FirstRun.GetLaunchType("1.0"), FirstRun.GetLaunchType("1.0")));
        Assert.Equal("1.0", Preferences.GetText("FirstRun"));
    }

    [Theory]
    [InlineData("<Configuration><AppID>a</AppID><AppID>b</AppID></Configuration>", true)]
    [InlineData("<Configuration><AppID>", false)]
    [InlineData("""<!DOCTYPE Configuration [<!ENTITY b "b">]><Configuration><AppID>&b;</AppID></Configuration>""", false)]
    [InlineData(null, false)]
    public void A_configuration_that_cannot_be_read_ends_the_game_with_a_message(string? document, bool isRead)
    {
        if (document is not null)
            m_game.Service.Publish("config.xml", System.Text.Encoding.UTF8.GetBytes(document));

        ClientConfig.Instance.Load("", $"{m_game.Service.Address}/content/config.xml");
        m_game.App.Run(1);

        Assert.Equal((isRead, isRead ? 0 : 1), (ClientConfig.Instance.IsInitialized, m_game.App.Errors.Count));
        m_game.App.Errors.Clear();
        UiDriver.Press(Key.Enter);
        Assert.Equal(!isRead, m_game.App.IsQuitting);
    }

    [Fact]
    public void An_interface_is_served_by_its_most_derived_class_whatever_the_order()
    {
        ClientConfig.Instance.Load(m_game.Service.Address);

        Assert.Equal(typeof(FineScales), CoreManagers.MapInterfaces([typeof(Scales), typeof(FineScales)])[typeof(IScales)]);
        Assert.Equal(typeof(FineScales), CoreManagers.MapInterfaces([typeof(FineScales), typeof(Scales)])[typeof(IScales)]);
        Assert.Same(MORVSegmentationManager.Instance, CoreManagers.Enumerate<ISegmentationManager>().Single());
        Assert.Same(MORVAccountingManager.Instance, CoreManagers.FindManager<Platform.Accounting.IAccountingManager>());
        Assert.Null(CoreManagers.FindManager<IScales>());
        Assert.Throws<ArgumentException>(CoreManagers.FindManager<Scales>);
    }

    private class Scales : IScales;

    private sealed class FineScales : Scales;

    private sealed class Kitchen : IMutableAppSettings
    {
        private readonly Dictionary<string, string> m_values = [];

        public static string Prefix => "proj.kitchen";

        public string GroupName => nameof(Kitchen);

        public bool IsValid => true;

        public string this[string key] { get => m_values[key]; set => m_values[key] = value; }

        public void Load() => m_values.Clear();

        public void PopulateDictionary(IDictionary<string, string> table) => table.Clear();
    }
}
