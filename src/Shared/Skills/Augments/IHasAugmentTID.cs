namespace MORV.Shared;

/// <summary>An action that applies or removes an augment or a type of augments. Screens show these augments next to a talent.</summary>
public interface IHasAugmentTID
{
    int AugmentTID { get; }
}
