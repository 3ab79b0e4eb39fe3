namespace MORV.Client;

/// <summary>Compares the level that the player looks at on the library's sheet, counted from 0; -1 while another page is in front.</summary>
public sealed class LevelUpPreviewRequirement : ReqNumeric
{
    public override bool ValidateRequirement(EventParticipant participant) => GameManager.IsUsable;

    protected override float? GetNumericArgument(EventParticipant participant) =>
        UIManager.HasInstance ? UIManager.Instance.GetUI<CharacterLibraryUI>()?.PreviewLevelIndex : null;
}
