namespace MORV.Shared;

/// <summary>What an option customizes, with the data needed for it.</summary>
public abstract class PlayerCustomizationOptionType : PolymorphicObject;

public sealed class PlayerCustomizationOptionTypeAvatar : PlayerCustomizationOptionType
{
    [TemplateIDField] public int m_avatarSDD;
}

public sealed class PlayerCustomizationOptionTypeAvatarFrame : PlayerCustomizationOptionType;

public sealed class PlayerCustomizationOptionTypePlayerTitle : PlayerCustomizationOptionType
{
    public LocalizationText? m_titleText;
}

public sealed class PlayerCustomizationOptionTypeBoardDie : PlayerCustomizationOptionType
{
    [TemplateIDField(typeof(InventoryItemTemplate), Required = true)] public int m_boardDieTID;
}

public sealed class PlayerCustomizationOptionTypeBoardTokenBase : PlayerCustomizationOptionType;

public sealed class PlayerCustomizationOptionTypeBoardTokenModel : PlayerCustomizationOptionType
{
    public int m_poseID;
}

public sealed class PlayerCustomizationOptionTypeBoardTokenEffect : PlayerCustomizationOptionType
{
    [TemplateIDField] public int m_effectTID;
}
