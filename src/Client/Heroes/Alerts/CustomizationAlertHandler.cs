namespace MORV.Client;

/// <summary>The base class of the alerts for new customization options that the player hasn't seen yet.</summary>
public abstract class CustomizationAlertHandler : AnyUnseenAlertHandler
{
    public override void Initialize()
    {
        PlayerDataManager.OnUnseenCustomizationOptionsChanged += UpdateState;
        base.Initialize();
    }
}

public sealed class AnyAvatarAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyAvatarAlert";

    protected override bool IsAnyUnseen => Player.IsAnyAvatarUnseen();
}

public sealed class AnyUnseenAvatarAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyUnseenAvatarAlert";

    protected override bool IsAnyUnseen => Player.IsAnyAvatarUnseen();
}

public sealed class AnyUnseenAvatarFrameAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyUnseenAvatarFrameAlert";

    protected override bool IsAnyUnseen => Player.IsAnyAvatarFrameUnseen();
}

public sealed class AnyUnseenBoardDieAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyUnseenBoardDieAlert";

    protected override bool IsAnyUnseen => Player.IsAnyBoardDieUnseen();
}

public sealed class AnyUnseenPlayerTitleAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyUnseenPlayerTitleAlert";

    protected override bool IsAnyUnseen => Player.IsAnyPlayerTitleUnseen();
}

public sealed class AnyUnseenTokenBaseAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyUnseenTokenBaseAlert";

    protected override bool IsAnyUnseen => Player.IsAnyTokenBaseUnseen();
}

public sealed class AnyUnseenTokenEffectAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyUnseenTokenEffectAlert";

    protected override bool IsAnyUnseen => Player.IsAnyTokenEffectUnseen();
}

public sealed class AnyUnseenTokenModelAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyUnseenTokenModelAlert";

    protected override bool IsAnyUnseen => Player.IsAnyTokenModelUnseen();
}

public sealed class AnyUnseenPlayerCustomizationAlertHandler : CustomizationAlertHandler
{
    public override string AlertName => "AnyUnseenPlayerCustomizationAlert";

    protected override bool IsAnyUnseen => Player.IsAnyCustomizationOptionUnseen();

    public override void Initialize()
    {
        Session.OnUserDataUpdated += UpdateState;
        base.Initialize();
    }
}
