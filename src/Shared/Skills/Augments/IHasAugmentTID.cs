namespace MORV.Shared;

/// <summary>An action that gives or takes one effect, or one kind of them; screens list these beside a talent.</summary>
public interface IHasAugmentTID
{
    int AugmentTID { get; }
}
