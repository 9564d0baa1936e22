using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks how many boxes of a kind to open.</summary>
[SceneSingleton]
public sealed class UILobbyItemUsePopup : UIPopupBase
{
    public Text m_TxtItemName;

    /// <summary>
    /// The icons of the boxes. Those that stay closed are pale. If there are more boxes than icons, only the first one is shown,
    /// with their number.
    /// </summary>
    public UILobbyItemIcon[] m_ItemIcon = [];
    public CountStepper count;
    public ButtonObject m_BtnUse;

    public void Show(ITEM_DATA item)
    {
        id = $"{item.id}";
        int held = Utility.GetItemCount(id);
        if (held < 1)
            return;
        m_TxtItemName.Value = UILobbyItemIcon.NameOf(RewardType.Item, id);
        for (int i = 0; i < m_ItemIcon.Length; i++)
        {
            m_ItemIcon[i].SetActive(i < held && (i == 0 || held <= m_ItemIcon.Length));
            m_ItemIcon[i].SetData(RewardType.Item, id, held > m_ItemIcon.Length ? held : 0);
        }
        count.SetRange(1, Math.Min(held, C2S_UseItem.Most), 1);
        ShowCount(1);
        Show();
    }

    public void OnClickUse() => NetworkManager.ins.SendUseItem(id, count.Count, Hide);

    protected override void OnCreated() => count.Change.Add(ShowCount);

    const float Pale = 0.35f;

    /// <summary>The item's id.</summary>
    string id = "";

    void ShowCount(int opened)
    {
        for (int i = 0; i < m_ItemIcon.Length; i++)
            m_ItemIcon[i].Get<Group>()!.Alpha = i < opened ? 1 : Pale;
        m_BtnUse.txt!.Value = Utility.Fill(Text.Strings("SM_Item_UseSeveral"), $"{opened:#,0}");
    }
}
