namespace MORV.Client;

/// <summary>A label that holds a text's key and values. Changing one of them shows nothing until <see cref="RefreshText"/>.</summary>
public interface ILocalizedText
{
    SceneObject SceneObject { get; }

    LocalizationText? LocalizationText { get; set; }

    bool ForceUpper { get; set; }

    /// <summary>Counts only while <see cref="ForceUpper"/> is off.</summary>
    bool ForceLower { get; set; }

    /// <summary>A block that is set stays the caller's too. Null empties the present one.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    MadlibBlock MadLibs { get; set; }

    void RefreshText();
}
