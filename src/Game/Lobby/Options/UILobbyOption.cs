using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The options. The server stores some of them with the account, the others stay on the device.</summary>
public sealed class UILobbyOption : UILobbyPopupBase
{
    public enum TAB
    {
        SYSTEM,
        GRAPHIC,
        ACCOUNT,
        MAX,
    }

    public OptionSheet options;
    public Tabs tabs;
    public Node[] m_Subs = [];
    public UIOptionSetting account;

    public override void Init()
    {
        base.Init();
        options.Init();
        foreach (var item in options.items)
            item.Opened = account.ShowLanguage;
        account.Init();
        tabs.Change.Add(tab => ClickTab((TAB)tab));
    }

    public override void Show()
    {
        base.Show();
        SetData(TAB.SYSTEM);
    }

    public override bool AskFirst(Action leave) => options.AskFirst(leave);

    public void ClickTab(TAB type)
    {
        // A changed language must be saved first, because the game restarts for it.
        if (options.is_relogn)
        {
            tabs.Open = (int)curType;
            options.ClickSave();
        }
        else
            SetData(type);
    }

    public void SetData(TAB type)
    {
        curType = type;
        tabs.Open = (int)type;
        for (int i = 0; i < m_Subs.Length; i++)
            m_Subs[i].SetActive(i == (int)type);
        // The page of the account has nothing to save.
        options.btnSave.obj.SetActive(type != TAB.ACCOUNT);
        if (type == TAB.ACCOUNT)
            account.Show();
        else if (type == TAB.SYSTEM)
            ResetScroll();
    }

    TAB curType;
}
