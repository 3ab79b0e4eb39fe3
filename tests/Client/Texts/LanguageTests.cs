namespace MORV.Tests;

public sealed class LanguageTests
{
    [Fact]
    public void The_language_chosen_in_the_options_applies_at_once_even_to_kept_screens_and_is_stored()
    {
        using var game = new GameRig();
        game.Arrange(call => call.Changes.Grant([new(AccountingHelpers.GOLD_CURRENCY, 26_530)], Roster.SOURCE));
        game.Enter(new HomePhase());
        game.Click("HomeUI/heroes");
        game.Press(Key.Back);
        var gold = game.Session.GetBalance(AccountingHelpers.GOLD_CURRENCY);
        Assert.Contains($"{gold / 1000},{gold % 1000:000}", ShownTexts());

        new GermanOptionsShot().Show(game);

        Assert.All(["Optionen", "Geräusche", "Deutsch", "Kerzengasse"], text => Assert.Contains(text, ShownTexts()));
        Assert.Contains($"{gold / 1000}.{gold % 1000:000}", ShownTexts());
        game.Click("OptionsUI/m_back");
        game.Click("HomeUI/heroes");
        Assert.Contains(Scene.Find("CharacterLibraryUI(Clone)")!.All<Label>(), label => label.Text == "Helden");
        Assert.Equal("de-DE", Preferences.GetText(LocaleManifest.PREFERRED_LOCALE_KEY));
    }

    [Theory]
    [InlineData("de-DE", null, "de_DE")]
    [InlineData("de-AT", null, "de_DE")]
    [InlineData("de", null, "de_DE")]
    [InlineData("eo", null, "en_US")]
    [InlineData("de-AT", "", "de_DE")]
    [InlineData("de-DE", "en-US", "en_US")]
    [InlineData("de-DE", "eo", "en_US")] // was chosen once, but is no longer available
    public void The_game_starts_in_the_chosen_language_or_else_in_that_of_the_system(string machine, string? chosen, string expected)
    {
        using var app = App.Headless(new() { Content = Repository.Content });
        Device.Language = machine;
        if (chosen is not null)
            Preferences.SetText(LocaleManifest.PREFERRED_LOCALE_KEY, chosen);

        ClientStart.Prepare(TestContent.Library.Index, Repository.Art);

        Assert.Equal(expected, Locale.Instance.IsoCode);
        Assert.Equal(expected == "de_DE" ? "Optionen" : "Options", new LocalizationText("HOME_OPTIONS").Text);
        Assert.Equal("Morv", new LocalizationText("HOME_GAME_NAME").Text);

        // The game stays in this language, even if the system's changes.
        Device.Language = machine.StartsWith("de") ? "en-US" : "de-DE";
        Assert.Equal(expected, AssetFactory.GetLocalePreference().InternalIsoCode);
    }

    [Fact]
    public void A_localised_picture_is_loaded_in_the_version_for_the_language()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            foreach (var (name, width) in new[] { ("sign", 10), ("sign.zh-HK", 20) })
            {
                var picture = $"<svg xmlns='http://www.w3.org/2000/svg' width='{width}' height='10'/>";
                File.WriteAllText(Path.Combine(folder.FullName, $"{name}.svg"), picture);
            }
            File.WriteAllText(Path.Combine(folder.FullName, LocaleManifest.LocaleRegistry.LOCALE_REGISTRY_FILE), "en-US,zh-HK|zh_CN");
            using var app = App.Headless(new() { Content = folder.FullName });
            File.WriteAllText(
                Path.Combine(folder.FullName, AssetsToIncludeInBuilds.FILE),
                """{ "BundleBuildData": [{ "m_name": "all.ab", "m_paths": [{ "m_recursive": true }] }] }""");
            new BundleBuilder(ContentIndex.Scan(FileSource.OfFolder(folder.FullName))).WriteShipped(folder.FullName);
            ClientStart.Prepare(ContentIndex.OfShipped(folder.FullName, folder.FullName), "");
            Assert.Equal(10, AssetFactory.Instance.LoadAsset<Texture>("sign")?.Width);

            AssetFactory.Instance.SetLocalePreference("zh-HK");

            Assert.Equal(("zh_CN", 20), (Locale.Instance.IsoCode, AssetFactory.Instance.LoadAsset<Texture>("sign")?.Width));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static HashSet<string> ShownTexts() => [.. Scene.All<Label>().Select(label => label.Text)];
}
