namespace MORV.Shared;

/// <summary>A response that isn't an <see cref="InventoryModifyingResponseMessage"/>, but contains one.</summary>
public interface IHasModifications
{
    /// <summary>Set by the service after the call's method has returned.</summary>
    InventoryModifyingResponseMessage? Modifications { get; set; }
}
