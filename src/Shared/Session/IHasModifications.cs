namespace MORV.Shared;

/// <summary>An answer of another family than <see cref="InventoryModifyingResponseMessage"/> that holds one as a member.</summary>
public interface IHasModifications
{
    /// <summary>The service fills it in when the call's method has returned.</summary>
    InventoryModifyingResponseMessage? Modifications { get; set; }
}
