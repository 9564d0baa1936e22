using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The guild's page of skills, drawn as a row of lamps. The leader unlocks them for all members.</summary>
public sealed class UILobbyGuildSkill : UILobbyGuildPage
{
    public UIReuseGrid grid;
    public Text txtGuildMoney;

    public override UILobbyGuild.GuildContent Content => UILobbyGuild.GuildContent.Skill;

    public override bool HasHall => true;

    public override bool HasMoney => false;

    public override void Init()
    {
        base.Init();
        grid.Made = it => ((UILobbyGuildSkillItem)it).screen = this;
    }

    public override void Show()
    {
        base.Show();
        LobbyManager.ins.lobbyShips.MoveHangarSkill();
        RefreshSkill(keepsPlace: false);
        grid.PlayIntro();
    }

    public override void Refresh() => RefreshSkill(keepsPlace: true);

    public void OnClickSkillUnlock(UILobbyGuildSkillData skill)
    {
        if (!UILobbyGuildSkillData.m_IsMaster)
            LobbyManager.ins.popup.Show(Text.Strings("SM_GuildSkill_UnlockGM"));
        else
            LobbyManager.ins.uiGuildContentPopup.ShowSkill(
                skill,
                () => NetworkManager.ins.SendGuildSkillUnlock(skill.m_TableData.Id)
            );
    }

    void RefreshSkill(bool keepsPlace)
    {
        if (PLAY_DATA.ins.pGuildData is not { GuildData: { } guild } mine)
            return;
        txtGuildMoney.Value = $"{guild.Money:#,0}";
        int contribution = PLAY_DATA.ins.dataGuildContribute.LevelOf(mine.Contrib);
        UILobbyGuildSkillData[] skills =
        [
            .. PLAY_DATA.ins.dataGuildSkill.m_Dic.Values.Select(it => new UILobbyGuildSkillData(
                it,
                guild,
                contribution
            )),
        ];
        // The next skill that can be unlocked is highlighted.
        if (Array.Find(skills, static it => it is { m_IsApply: false, m_State: not GuildItemState.LvLock }) is { } next)
            next.IsNext = true;
        skills.LastOrDefault()?.IsLast = true;
        foreach (var (skill, following) in skills.Zip(skills.Skip(1)))
            skill.LeadsOn = following.m_IsApply;
        grid.ChangeItem(skills, keepsPlace);
    }
}

/// <summary>What a skill still asks for.</summary>
public enum GuildItemState
{
    None,

    /// <summary>A larger contribution of the player. An unlocked skill helps the player all the same.</summary>
    ContribLock,

    /// <summary>A higher level of the guild.</summary>
    LvLock,
}

/// <summary>A skill and its state in the player's guild.</summary>
public sealed class UILobbyGuildSkillData(GUILD_SKILL_DATA row, P_GuildData guild, int contribution)
{
    public GUILD_SKILL_DATA m_TableData => row;
    public GuildItemState m_State { get; } =
        guild.Lev < row.UnlockGuildLv ? GuildItemState.LvLock
        : contribution < row.ContributeLv ? GuildItemState.ContribLock
        : GuildItemState.None;

    /// <summary>Whether the guild has unlocked the skill, which then helps every member.</summary>
    public bool m_IsApply { get; } = guild.Lev >= row.UnlockGuildLv && guild.SkillList.Contains($"{row.Id}");
    public bool m_IsNoneMoney { get; } = guild.Money < row.UnlockCost;

    /// <summary>Whether the player may unlock skills.</summary>
    public static bool m_IsMaster => PLAY_DATA.ins.MyGuildRank is { Is_GuildMaster: true };

    /// <summary>Whether this is the next skill to unlock.</summary>
    public bool IsNext;
    public bool IsLast;

    /// <summary>Whether the following skill is unlocked, too.</summary>
    public bool LeadsOn;

    public Sprite? Icon => UIModelThumbs.SkillIcon(row.Icon);

    public string Name => Utility.GetString(row.String, PLAY_DATA.ins.strGuildSkill, isName: true);

    /// <summary>Describes the skill; empty if its buff has no value.</summary>
    public string Desc =>
        PLAY_DATA.ins.dataBuff.m_Dic.GetValueOrDefault(row.SkillBuffId) is not { Value1: > 0 } buff
            ? ""
            : Utility.Fill(
                Utility.GetString(row.String, PLAY_DATA.ins.strGuildSkill),
                PLAY_DATA.ins.dataSkillUpgradeCode.Shown(buff.BuffCode, buff.Value1),
                PLAY_DATA.ins.dataSkillUpgradeCode.Shown(buff.BuffCode, buff.Value2, place: 1)
            );
}

/// <summary>A skill in the list.</summary>
public sealed class UILobbyGuildSkillItem : UIReuseScrollViewCell<UILobbyGuildSkillData>
{
    /// <summary>The line to the next skill.</summary>
    public Image way;
    public Node glow;
    public PolygonGraphic ground;
    public PolygonGraphic edge;
    public Image imgSkillIcon;
    public Text txtSkillName;
    public Text txtSkillDesc;
    public ButtonObject btnSkillUnLock;
    public Text txtPrice;
    public Image imgPrice;

    /// <summary>Marks an unlocked skill that asks for nothing more.</summary>
    public Node objSkillApply;

    /// <summary>Tells what the skill still asks for.</summary>
    public Text objLock;

    /// <summary>The price of a skill that the guild can't unlock yet.</summary>
    public Node objPrice;
    public Text txtLaterPrice;

    /// <summary>Covers a skill that the guild can't unlock yet, and tells why when pressed.</summary>
    public ButtonObject btn;

    public UILobbyGuildSkill? screen;

    public override void ResetData()
    {
        bool isUnlocked = m_Data.m_IsApply;
        bool isClosed = m_Data.m_State == GuildItemState.LvLock;
        bool asksForMore = isUnlocked && m_Data.m_State == GuildItemState.ContribLock;
        way.SetActive(!m_Data.IsLast);
        way.Color = m_Data.LeadsOn ? Color.Accent : GuildDisplay.Unlit;
        glow.SetActive(isUnlocked);
        ground.Color = isUnlocked ? Color.Accent : Color.Named("ink");
        edge.Color = isUnlocked || m_Data.IsNext ? Color.Accent : GuildDisplay.Unreached;
        imgSkillIcon.Sprite = m_Data.Icon;
        imgSkillIcon.Color = Color.Named(
            isUnlocked ? "night"
            : isClosed ? "dim"
            : "paper"
        );
        txtSkillName.Value = m_Data.Name;
        txtSkillDesc.Value = m_Data.Desc;
        txtSkillName.Color = Color.Named(isClosed ? "soft" : "paper");
        txtSkillDesc.Color = isUnlocked ? Color.Accent : Color.Named("soft");
        btnSkillUnLock.SetActive(!isUnlocked && !isClosed);
        ShowPrice();
        objSkillApply.SetActive(isUnlocked && !asksForMore);
        objPrice.SetActive(isClosed);
        btn.SetActive(isClosed);
        objLock.SetActive(isClosed || asksForMore);
        objLock.Value = isClosed
            ? Utility.Fill(Text.Strings("SM_GuildSkill_GuildLv"), m_Data.m_TableData.UnlockGuildLv)
            : Utility.Fill(Text.Strings("SM_GuildSkill_ContribLv"), m_Data.m_TableData.ContributeLv);
    }

    public void OnClick() => screen!.OnClickSkillUnlock(m_Data);

    public void OnClickItem() => LobbyManager.ins.uiTooltip.Refuse(objLock.Value);

    /// <summary>Shows the price. Its button is highlighted if the player can unlock the skill now.</summary>
    void ShowPrice()
    {
        bool isBright = UILobbyGuildSkillData.m_IsMaster && m_Data is { IsNext: true, m_IsNoneMoney: false };
        btnSkillUnLock.Get<Image>()!.SpriteName = isBright ? "button" : "button-line";
        btnSkillUnLock.Get<Image>()!.Color = isBright ? Color.Accent : Color.White;
        txtPrice.Value = txtLaterPrice.Value = $"{m_Data.m_TableData.UnlockCost:#,0}";
        txtPrice.Color = imgPrice.Color = Color.Named(
            isBright ? "night"
            : m_Data.m_IsNoneMoney ? "danger"
            : "paper"
        );
    }
}
