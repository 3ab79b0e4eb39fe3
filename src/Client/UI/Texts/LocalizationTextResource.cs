namespace MORV.Client;

/// <summary>Can be overridden by text-editing tools to show the texts of their own document. The game itself has no such document.</summary>
[PublicAPI]
public class LocalizationTextResource : Singleton<LocalizationTextResource>
{
    /// <summary>Whether the instance has been created.</summary>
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
