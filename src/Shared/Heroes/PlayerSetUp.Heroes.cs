namespace MORV.Shared;

// Every hero has a record, and wears only what fits.
public sealed partial class PlayerSetUp
{
    [Step(Stage.Roster)]
    private void CompleteRoster() => Changes.CompleteRoster(SOURCE);

    [Step(Stage.Equipment)]
    private void RepairEquipment() => Changes.RepairEquipment(SOURCE);
}
