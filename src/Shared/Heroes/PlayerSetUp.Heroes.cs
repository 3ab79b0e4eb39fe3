namespace MORV.Shared;

// Ensures that every hero has a record and that all equipped items fit.
public sealed partial class PlayerSetUp
{
    [Step(Stage.Roster)]
    private void CompleteRoster() => Changes.CompleteRoster(SOURCE);

    [Step(Stage.Equipment)]
    private void RepairEquipment() => Changes.RepairEquipment(SOURCE);
}
