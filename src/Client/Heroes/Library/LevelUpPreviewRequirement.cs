namespace MORV.Client;

/// <summary>Compares the level that the player looks at on the library's sheet, counted from 0; -1 while another page is in front.</summary>
public sealed class LevelUpPreviewRequirement : ReqNumeric
{
    protected override float? GetNumericArgument(EventParticipant participant) =>
        UIManager.HasInstance ? UIManager.Instance.GetUI<CharacterLibraryUI>()?.PreviewLevelIndex : null;
}
