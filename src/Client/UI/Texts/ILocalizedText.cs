namespace MORV.Client;

/// <summary>A label that holds a text's key and values. Changes only become visible after <see cref="RefreshText"/>.</summary>
[PublicAPI]
public interface ILocalizedText
{
    SceneObject SceneObject { get; }

    LocalizationText? LocalizationText { get; set; }

    bool ForceUpper { get; set; }

    /// <summary>Whether the text is shown in lower case. Ignored if <see cref="ForceUpper"/> is set.</summary>
    bool ForceLower { get; set; }

    /// <summary>The values for the placeholders. A block that is set remains shared with the caller. Setting null clears the current block.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    MadlibBlock MadLibs { get; set; }

    void RefreshText();
}
