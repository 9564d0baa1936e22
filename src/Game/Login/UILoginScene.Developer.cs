using Vimra.Engine;

namespace Vimra.Game;

// The part of the login for developers, with any account by its name on any server. The platform switches it on.
public sealed partial class UILoginScene
{
    /// <summary>The login by the name of an account, and the button to a test flight.</summary>
    public Node objUnit;
    public InputFocus IF_Account;
    public InputFocus IF_Server;
    public ButtonObject btnServerList;
    public Node objServerList;
    public UIReuseGrid gridServer;

    public void ClickLogin()
    {
        if (IF_Account.Value.Length == 0)
        {
            popup.Show(Text.Strings("SM_WriteAccount"), null);
            return;
        }
        objLockPlane.SetActive(true);
        PLAY_DATA.ins.IS_GUEST = false;
        NetworkManager.ins.SendAuth(this, IF_Account.Value, IF_Server.Value);
    }

    /// <summary>Opens the lobby for test flights without an account or a server.</summary>
    public void Guest()
    {
        var data = PLAY_DATA.ins;
        data.IS_GUEST = true;
        data.LoadScene(PLAY_DATA.SCENES.LOBBY);
    }

    /// <summary>Opens the stage editor, which needs no login.</summary>
    public void ClickTool() => PLAY_DATA.ins.LoadScene(PLAY_DATA.SCENES.TOOL);

    public void ClickServerList() => ShowServers(!objServerList.IsActive);

    /// <summary>Chooses a server. The platform's own server is used if the name is empty.</summary>
    public void ClickServerItem(string value)
    {
        IF_Server.Value = value == DevServer ? "" : value;
        ShowServers(false);
    }

    public void ClickServerItemDelete(string value)
    {
        listServer.Remove(value);
        gridServer.ChangeItem(listServer, keepsPlace: true);
        // Closes the list after the last server: empty, it would lie over the login buttons.
        ShowServers(true);
    }

    const string AccountKey = "PREFAB_LOCAL_ACCOUNT";
    const string ServerListKey = "PREFAB_LOCAL_SERVER_LIST";
    const string DevServer = "Dev Server";

    // The names of the servers in the list, which is kept for the next start.
    readonly List<string> listServer = [];

    void InitDeveloper()
    {
        var on = PLAY_DATA.ins.launching_btns;
        btnServerList.obj.SetActive(on.Contains(LaunchSwitch.ServerList));
        IF_Server.SetActive(on.Contains(LaunchSwitch.ServerList));
        IF_Server.fncFocus = _ => ShowServers(false);
        IF_Account.Value = Preferences.GetString(AccountKey);
        listServer.AddRange(
            Preferences
                .GetString(ServerListKey)
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Union([DevServer, "QUILLON_ALPHA", "QUILLON_BETA", "CHINA_CHECK"])
        );
        gridServer.ChangeItem(listServer);
        ShowServers(false);
    }

    void ShowServers(bool isOpen)
    {
        objServerList.SetActive(isOpen && listServer.Count > 0);
        btnServerList.txt!.Value = objServerList.IsActive ? "▲" : "▼";
    }

    /// <summary>Saves the account and the server for the next start.</summary>
    void KeepDeveloper()
    {
        Preferences.Set(AccountKey, IF_Account.Value);
        if (IF_Server.Value.Length > 0 && !listServer.Contains(IF_Server.Value))
            listServer.Add(IF_Server.Value);
        Preferences.Set(ServerListKey, string.Join(',', listServer));
    }
}

/// <summary>A server in the list, which can be chosen or removed.</summary>
public sealed class UILoginServerCell : UIReuseScrollViewCell<string>
{
    public Text txtName;

    public override void ResetData() => txtName.Value = m_Data;

    public void Choose() => GetAbove<UILoginScene>()!.ClickServerItem(m_Data);

    public void Delete() => GetAbove<UILoginScene>()!.ClickServerItemDelete(m_Data);
}
