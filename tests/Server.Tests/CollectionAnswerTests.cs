using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Rewards for the missions of the collection.</summary>
public class CollectionAnswerTests : ServerTest
{
    // The mission asks for a card that the player has had at grade 2.
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void A_mission_of_the_collection_counts_the_card_at_its_grade(int grade, bool isPaid)
    {
        var mission = Tables.dataCollectionMission.dic[31];
        var card = Tables.dataBoostCard.m_Dic.Values.First(it => it.GroupId == mission.Value[0] && it.Grade == grade);
        Prepare(context =>
        {
            context.Data.Level = mission.AccountLevel;
            context.Data.BoostCardHistory.Add($"{card.Id}");
        });
        LogIn();
        Assert.Equal(isPaid, Tables.alram.CheckColMission(mission));
        Ask<S2C_CollectionMissionReward>(new C2S_CollectionMissionReward { RecordIDList = ["31"] });
        Assert.Equal(isPaid ? "" : nameof(Result.SE_DataMismatchCollection), Box.Text);
    }
}
