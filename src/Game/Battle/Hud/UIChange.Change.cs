using System.Numerics;
using Vimra.Engine;
using KEY = Vimra.Game.WINGMAN_SPEECH_DATA.KEY;

namespace Vimra.Game;

// The change of the lead, and the pause until others can come.
public partial class UIChange
{
    /// <summary>Seconds of the last pause after a change, before the old lead's own discount. Nothing else reads it.</summary>
    public float coolTime;

    /// <summary>Seconds of the pause after a change, if the old lead has no wingman left.</summary>
    public float coolTimeWingmanNone;

    /// <summary>Seconds of the pause after a change, if the old lead has one wingman left.</summary>
    public float coolTimeWingmanOne;

    /// <summary>Seconds of the pause after a change, if the old lead has both wingmen.</summary>
    public float coolTimeWingmanTwo;

    /// <summary>The engine's time at which each lead can come again; -1 for at once.</summary>
    public double[] coolTimeNext = [-1, -1, -1];

    /// <summary>Seconds of the pause for all leads after any change.</summary>
    public float globalCool;

    /// <summary>The engine's time at which the pause for all leads ends; -1 if there was none.</summary>
    public double globalCoolNext = -1;

    /// <summary>Seconds that buffs add to the pause after a change.</summary>
    public float m_TagCoolTimeAdd;

    /// <summary>Whether this lead can come now.</summary>
    public bool IsReady(int idx) =>
        idx != cur_idx
        && IsFilled(idx)
        && Battle.list_player[idx]!.data.hp > 0
        && Math.Max(coolTimeNext[idx], globalCoolNext) <= Time.Now;

    /// <summary>Makes another ship the lead, if it lives and no ship of the squad is still arriving.</summary>
    /// <returns>Whether the lead has changed.</returns>
    public bool Change(int idx)
    {
        if (
            idx == cur_idx
            || !IsFilled(idx)
            || Battle.list_player[idx].OrNull() is not { is_intro: false, data.hp: > 0 }
            || IsWingmanArriving()
            || Battle.CheckControlLock()
        )
            return false;
        Replace(idx);
        return true;
    }

    /// <summary>Makes another ship the lead whatever else happens, as when the old lead is lost.</summary>
    public void Replace(int idx)
    {
        var old = Battle.player!;
        var next = Battle.list_player[idx]!;
        int leaving = cur_idx;
        Battle.mgrUI.wingmanEngage.EngageClear(idx);
        Battle.beforplayer = old;
        SwapButtons(leaving, idx);
        btnChange[idx].ResetTalk();
        btnChange[leaving].ResetTalk();
        Battle.m_AudioListener.OrNull()?.SetTarget(null);

        // The old lead forgets its target when it leaves.
        next.m_Target = old.m_Target;
        var place = old.tran.Position;
        var goal = old.dirPosition;
        // The wingmen in the field are found by cur_idx, so the old ones leave before TakeLead changes that.
        TurnBackWingmen();
        old.OuttroMotion();
        Battle.mgrIntro.OutSquad();
        Battle.mgrUI.status.AllStopCoroutine();
        StartCoolTime(leaving, old);
        TakeLead(idx, next, place, goal);

        wingmanSpeech.lost_enemy_cnt = 0;
        wingmanSpeech.DirectSpeech(leaving, old.data.hp > 0 ? KEY.BattleOut : KEY.WingManDie);
        for (int i = 0; i < btnChange.Length; i++)
            if (IsFilled(i))
            {
                btnChange[i].StopGauges();
                SetChangeBtnGageSet(i);
            }
    }

    /// <summary>Updates the countdown on the buttons.</summary>
    public void RefreshCoolTime()
    {
        for (int i = 0; i < btnChange.Length; i++)
        {
            if (!IsFilled(i))
                continue;
            if (Battle.list_player[i]!.data.hp <= 0)
            {
                btnChange[i].ShowLost();
                continue;
            }
            bool isCommon = globalCoolNext > coolTimeNext[i];
            float left = (float)(Math.Max(globalCoolNext, coolTimeNext[i]) - Time.Now);
            btnChange[i].ShowCoolTime(left, isCommon ? globalCool : coolTimeLength[i]);
            // A lead can still be hit on its way out.
            if (i != cur_idx)
                SetChangeBtnGageSet(i);
        }
    }

    // The depth from which a new lead flies to its place.
    const float EntryDepth = -100;
    const float SwapTime = 0.5f;

    /// <summary>The whole length in seconds of the last pause of each lead.</summary>
    readonly float[] coolTimeLength = new float[CDefine.MaxSquadron];

    /// <summary>Turns back the wingmen that are still on their way in.</summary>
    void TurnBackWingmen()
    {
        foreach (var it in Battle.WingmenOf(cur_idx))
            if (it.OrNull() is { is_intro: true } wingman)
                wingman.OuttroMotion();
    }

    /// <summary>Sets how long the old lead has to stay away, and how long no other may take over.</summary>
    void StartCoolTime(int leaving, Player old)
    {
        // The lead itself counts, too.
        float usual = old.GetSquardCount() switch
        {
            1 => coolTimeWingmanNone,
            2 => coolTimeWingmanOne,
            _ => coolTimeWingmanTwo,
        };
        coolTime = MathF.Max(usual + m_TagCoolTimeAdd, 0);
        coolTimeLength[leaving] = MathF.Max(coolTime - old.tag_cool_time_down, 0);
        coolTimeNext[leaving] = Time.Now + coolTimeLength[leaving];
        globalCoolNext = Time.Now + globalCool;
    }

    void TakeLead(int idx, Player next, Vector3 place, Vector3 goal)
    {
        Battle.player = next;
        cur_idx = idx;
        next.m_IsReadyTagSkill = true;
        Battle.m_AudioListener.OrNull()?.SetTarget(next.tran);
        Battle.mgrBoss.SetPlayers();
        Battle.m_PlayerLeaderData.SetLeaderData(next, next.data_ship);
        Battle.mgrUI.status.m_UILeaderBuff.SetLeaderBuff();
        Battle.mgrUI.status.m_UILeaderBuff.ActiveBuff(next);
        next.obj.SetActive(true);
        next.tran.Position = place with { Z = EntryDepth };
        next.dirPosition = goal;
        Battle.mgrUI.status.SetShipTag();
        Battle.mgrUI.aim.UpdateAimArea(next);
        next.IntroMotion(isWaveCreatecall: false);
        Battle.mgrIntro.SquadTagSkillReady();
        Battle.mgrIntro.IntroSquad();
        Battle.mgrUI.uiTekko.Hide();
    }

    bool IsWingmanArriving()
    {
        foreach (var it in Battle.WingmenOf(cur_idx))
            if (it.OrNull() is { is_intro: true })
                return true;
        return false;
    }

    /// <summary>Lets the button of the old lead come in where that of the new lead goes out.</summary>
    void SwapButtons(int oldLead, int newLead)
    {
        var shown = btnChange[oldLead].tran;
        var hidden = btnChange[newLead].tran;
        var place = hidden.Rect.Anchored;
        shown.SetParent(hidden.Parent, keepPlace: false);
        SetBtnRevers(oldLead, IsLeft(oldLead));
        Place(oldLead, SideOf(oldLead) * Swapping);
        Slide(oldLead, place, SwapTime);
        Slide(newLead, new Vector2(SideOf(newLead) * Swapping, place.Y), SwapTime);
        // The animations of the button begin anew.
        shown.SetActive(false);
        shown.SetActive(true);
    }
}
