namespace MORV.Tests;

internal sealed class GermanTitleShot : IShot
{
    public void Show(GameRig game)
    {
        AssetFactory.Instance.SetLocalePreference("de-DE");
        new TitleShot().Show(game);
    }
}

internal sealed class GermanHomeShot : IShot
{
    public void Show(GameRig game)
    {
        AssetFactory.Instance.SetLocalePreference("de-DE");
        new FullHomeShot().Show(game);
    }
}

/// <summary>The player has just chosen German, and has opened the list again.</summary>
internal sealed class GermanOptionsShot : IShot
{
    public void Show(GameRig game)
    {
        new OptionsShot().Show(game);
        foreach (var button in new[] { "open", "german", "open" })
        {
            UiDriver.Click($"OptionsUI/language/{button}");
            game.App.Run(0.3f);
        }
    }
}
