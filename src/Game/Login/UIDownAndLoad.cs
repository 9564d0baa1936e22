using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Gets the game ready at every start: asks the platform whether it is open, reads tables and texts, and opens the login.</summary>
public sealed class UIDownAndLoad : Component
{
    /// <summary>What is being done, and how far it is.</summary>
    public Text m_Text = null!;
    public Text m_TextLodingValue = null!;
    public Image m_LoadingFillTran = null!;
    public Text m_Copyrigth = null!;
    public UIPopup popup = null!;

    protected override void OnStarted()
    {
        popup.Init();
        texts.Init("US");
        m_Copyrigth.Value = First(1);
        m_Text.Value = First(6);
        RefreshFillScale(0);
        CheckInternet();
    }

    /// <summary>From 0 to 1.</summary>
    public void RefreshFillScale(float x)
    {
        m_LoadingFillTran.Fill = x;
        m_TextLodingValue.Value = Utility.Fill(First(12), (int)(x * 100));
    }

    readonly STRING_DATA_LIST texts = new("First_UIString");

    string First(int key) => texts.dic.TryGetValue(key, out var row) ? row.Value : "";

    void CheckInternet()
    {
        if (!Http.IsReachable(GameServices.Home))
        {
            popup.Show(First(42), CheckInternet);
            return;
        }
        var platform = GamePlatformControlManager.Instance;
        platform.m_InitCallback = InitNext;
        platform.GameplatformInit();
    }

    void InitNext(bool isError, int errorcode, string message, GamePlatformControlManager.INIT_STEP step)
    {
        var platform = GamePlatformControlManager.Instance;
        switch (platform.GetStateCode())
        {
            case 300:
                popup.Show(First(37), () => Update(platform));
                break;
            case 301:
                popup.Show(First(40), CheckInternet);
                break;
            case 303 or 304 or 500:
                popup.Show(First(44), CheckInternet);
                break;
            default:
                if (isError)
                    popup.Show(message.Length > 0 ? $"{First(35)}\n{message}" : First(35), CheckInternet);
                else
                    StartRoutine(DataLoad());
                break;
        }
    }

    // The old version can't go on: the question stays until there is a new one.
    void Update(GamePlatformControlManager platform)
    {
        Device.OpenAddress(platform.GetUpdataUrl());
        popup.Show(First(37), () => Update(platform));
    }

    /// <summary>The tables, a few a frame, so that the bar moves.</summary>
    IEnumerator<Wait> DataLoad()
    {
        m_Text.Value = First(4);
        var data = PLAY_DATA.ins;
        data.launching_btns = [.. GamePlatformControlManager.Instance.loginbtns ?? []];
        foreach (float share in data.LoadCSVInSteps())
        {
            RefreshFillScale(share);
            yield return Wait.Frame;
        }
        data.LoadScene(PLAY_DATA.SCENES.LOGIN);
    }
}
