namespace Platform.Privacy;

/// <summary>Asks what the privacy laws want to be asked before advertisements are shown. In this game none holds, so nobody is asked.</summary>
public class PrivacySettingsManager : MonoSingleton<PrivacySettingsManager>
{
    /// <summary>Null: this law doesn't hold here. So for the next two.</summary>
    public COPPAPrivacySettings? COPPA { get; private set; }

    public CCPAPrivacySettings? CCPA { get; private set; }

    public GDPRPrivacySettings? GDPR { get; private set; }

    /// <summary>One after the other.</summary>
    public void RequestConsent(Action onComplete) => RequestConsentGDPR(gdpr =>
    {
        GDPR = gdpr;
        RequestConsentCCPA(ccpa =>
        {
            CCPA = ccpa;
            RequestConsentCOPPA(coppa =>
            {
                COPPA = coppa;
                onComplete();
            });
        });
    });

    protected virtual void RequestConsentGDPR(Action<GDPRPrivacySettings?> onComplete) => onComplete(null);

    protected virtual void RequestConsentCCPA(Action<CCPAPrivacySettings?> onComplete) => onComplete(null);

    protected virtual void RequestConsentCOPPA(Action<COPPAPrivacySettings?> onComplete) => onComplete(null);
}
