namespace MORV.Shared;

/// <summary>Requests a product without naming a price.</summary>
public sealed class CreateItemRequest : VadivEdaRequest
{
    public int m_quantity;
    public string m_productID = "";

    public override string EndPoint => "CreateItem";

    public override bool IsValid => base.IsValid && m_quantity > 0 && !string.IsNullOrEmpty(m_productID);
}
