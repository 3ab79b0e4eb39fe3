namespace MORV.Tests;

public class LocaleManifestTests
{
    private const string ENTRY = "<items><ap>Strings/UI</ap><nm>UI.ru-RU</nm></items>";

    [Theory]
    [InlineData("en-US , zh-HK|zh_CN,zh-HK\n", "en_US zh_CN zh_HK")]
    [InlineData(" \n", "en_US")]
    [InlineData(",", "en_US")]
    [InlineData(null, "en_US")]
    public void The_registry_is_never_empty(string? file, string locales) =>
        Assert.Equal(locales, string.Join(' ', LocaleManifest.LocaleRegistry.FromFile(_ => file)));

    [Fact]
    public void Simplified_Chinese_has_a_code_of_its_own_in_every_form()
    {
        var chinese = LocIsoCode.FromSystemLanguage("zh-SG");

        Assert.Equal(("zh_CN", "zh-HK", "zh-CN", "zh"), (chinese.InternalIsoCode, chinese.CultureIsoCode, chinese.GoogleIsoCode, chinese.LanguageCode));
        Assert.Equal("Strings/LocaleManifest.zh-HK.xml", new LocaleManifest(_ => null, chinese).ManifestFile);
        Assert.Equal(chinese, LocIsoCode.FromSystemLanguage("nl", chinese));
    }

    [Theory]
    [InlineData($"<LocaleManifest><list>{ENTRY}</list></LocaleManifest>", "Strings/UI.ru-RU")]
    [InlineData($"<LocaleManifest><list>{ENTRY}<items><ap>Strings/UI</ap><nm>Later</nm></items></list></LocaleManifest>", "Strings/Later")]
    [InlineData("<LocaleManifest><list><items><ap>Strings/UI</ap><nm>../../secret</nm></items></list></LocaleManifest>", null)]
    [InlineData($"<!DOCTYPE x [<!ENTITY e SYSTEM \"file:///secret\">]><LocaleManifest><list>{ENTRY}</list></LocaleManifest>", null)]
    [InlineData($"<Other><list>{ENTRY}</list></Other>", null)]
    [InlineData($"<LocaleManifest><list>{ENTRY}", null)]
    public void A_manifest_leads_only_to_a_file_beside_the_original(string document, string? path)
    {
        var manifest = new LocaleManifest(_ => document, new("ru_RU"));

        manifest.Load();

        Assert.Equal(path, manifest.GetLocalizedAssetPath("Strings/UI"));
    }

    [Fact]
    public void A_manifest_made_from_the_names_of_files_can_be_written_and_read()
    {
        var written = new LocaleManifest(_ => null, new("zh_CN"));
        var read = new LocaleManifest(_ => written.ToDocument(), written.IsoCode);
        written.AddByName(["art/logo", "art/logo.zh-HK", "Strings/UI.de-DE"]);

        read.Load();

        Assert.Equal((1, "art/logo.zh-HK"), (read.Count, read.GetLocalizedAssetPath("art/logo")));
    }
}
