namespace MORV.Client;

/// <summary>What a tool that edits texts overrides to show the words of its own document. The running game has no such document.</summary>
public class LocalizationTextResource : Singleton<LocalizationTextResource>
{
    /// <summary>From the moment that the instance is made.</summary>
    public static bool UseLocalizationFiles { get; private set; }

    public virtual object? TextEntries => null;

    public virtual string? GetEditorText(LocalizationText text) => null;

    public virtual void VerifyListsAreLoaded()
    {
    }

    public virtual void RefreshLists()
    {
    }

    protected override void OnCreateInstance() => UseLocalizationFiles = true;
}
