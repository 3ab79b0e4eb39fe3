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

/// <summary>German was just picked, and the list is open again.</summary>
internal sealed class GermanOptionsShot : IShot
{
    public void Show(GameRig game)
    {
        new OptionsShot().Show(game);
        foreach (var button in new[] { "open", "german", "open" })
        {
            Hand.Click($"OptionsUI/language/{button}");
            game.App.Run(0.3f);
        }
    }
}
